/*
 * Assembles the site's API as one Hono app. Hono runs matching handlers in the order of their
 * registration, so the order of the calls is part of the behaviour. A request first passes the
 * checks of headers and site state, then the size limit and the session, and then reaches the
 * endpoints. What no endpoint answers ends in a 404 response, and errors thrown on the way end in
 * the error handler. The endpoint groups share `site`, which is passed to those that need it.
 */
import { type Context, Hono } from "hono";
import { bodyLimit } from "hono/body-limit";
import { HTTPException } from "hono/http-exception";
import { addAccountChangeEndpoints } from "./accountChanges.ts";
import { addBankingInfoEndpoints } from "./bankingInfo.ts";
import { addBonusEndpoints } from "./bonuses.ts";
import { addCaptchaEndpoints } from "./captcha.ts";
import { addCommonViewEndpoints } from "./commonView.ts";
import { addComplaintEndpoints } from "./complaints.ts";
import { addDepositPromotionEndpoints } from "./depositPromotions.ts";
import { addDepositEndpoints } from "./deposits.ts";
import { addFieldValidationEndpoints } from "./fieldValidation.ts";
import { addGameWalletEndpoints } from "./gameWallets.ts";
import { addGatewayEndpoints } from "./gateways.ts";
import { addBetDetailsEndpoints, addHistoryEndpoints } from "./history.ts";
import { addHomeViewEndpoints } from "./homeView.ts";
import { addInboxEndpoints } from "./inbox.ts";
import { addJackpotEndpoints } from "./jackpot.ts";
import { addLaunchEndpoints } from "./launch.ts";
import { addLobbyEndpoints } from "./lobbies.ts";
import { addLoginEndpoints } from "./login.ts";
import { addLotteryEndpoints } from "./lottery.ts";
import { addMemberLevelEndpoints } from "./memberLevels.ts";
import { addBalanceEndpoints } from "./money.ts";
import { addMoneyErrors } from "./moneyErrors.ts";
import { addNotificationAuthEndpoints } from "./notifications.ts";
import { addPasswordResetEndpoints } from "./passwordReset.ts";
import { addProfileEndpoints } from "./profile.ts";
import { addPromotionEndpoints } from "./promotions.ts";
import { addReceivingAccountEndpoints } from "./receivingAccounts.ts";
import { addReferralEndpoints } from "./referral.ts";
import { addReferralApplicationEndpoints } from "./referralApplication.ts";
import { addRegistrationEndpoints } from "./registration.ts";
import { addSecondFactorEndpoints } from "./secondFactor.ts";
import { type Session, withSession } from "./sessions.ts";
import type { Site } from "./site.ts";
import { addWithdrawalEndpoints } from "./withdrawals.ts";

/**
 * Types the values that middleware and handlers share through the context during one request.
 */
export type BackOfficeEnv = { Variables: { session: Session; unauthorized: string } };
export type BackOffice = Hono<BackOfficeEnv>;

export const apiKey = "demo-key";

const goneError = {
  exception: "GoneHttpException",
  message: "This site has moved. Please write to help@demo.example for its new address.",
  statusCode: 410,
};

const maintenanceError = {
  exception: "HttpException",
  message: "The site is under maintenance until 06:00",
};

/** Serves all paths under `/site/api/`. */
export const createBackOffice = (site: Site): BackOffice => {
  const app: BackOffice = new Hono();
  // Added before the header check, because browsers open the page with bet details without the client's headers.
  addBetDetailsEndpoints(app, site);
  // Each check that fails answers at once without calling `next`, so neither a session nor an
  // endpoint is involved.
  app.use(async (c, next) => {
    // Connection test of the client. Any response shows that the server can be reached.
    if (c.req.method === "HEAD") return c.body(null, 204);
    // Both headers have to match. This check precedes the site's state, so a caller without them
    // gets 403 even during maintenance.
    const isKnownSite = c.req.header("d-key") === site.settings.site && c.req.header("x-api-key") === apiKey;
    if (!isKnownSite) return c.json({ message: "Unknown site" }, 403);
    // Maintenance takes precedence: if the site is also marked as gone, the client gets 503 and
    // not 410.
    if (site.settings.common === "maintenance") return c.json(maintenanceError, 503);
    return site.settings.gone === "1" ? c.json(goneError, 410) : next();
  });
  // The limit of 1 MiB is nginx's default.
  const sendTooLarge = (c: Context) => c.html("<h1>413 Request Entity Too Large</h1>", 413);
  // Has to precede the endpoints, because it can't limit a body that a handler has already read. 2
  // ** 20 is 1,048,576 bytes.
  app.use(bodyLimit({ maxSize: 2 ** 20, onError: sendTooLarge }));
  // Registered before the endpoints that work with the session. Requests refused above never get
  // this far.
  app.use(withSession(site));
  addLoginEndpoints(app, site);
  addSecondFactorEndpoints(app);
  addCaptchaEndpoints(app, site);
  addPasswordResetEndpoints(app, site);
  addFieldValidationEndpoints(app, site);
  addRegistrationEndpoints(app, site);
  addProfileEndpoints(app);
  addAccountChangeEndpoints(app, site);
  // What this call registers comes before the balance, withdrawal and deposit endpoints below.
  // Further down, it would no longer run ahead of them.
  addMoneyErrors(app, site);
  addBalanceEndpoints(app);
  addCommonViewEndpoints(app, site);
  addBankingInfoEndpoints(app);
  addHomeViewEndpoints(app, site);
  addInboxEndpoints(app);
  addComplaintEndpoints(app, site);
  addJackpotEndpoints(app, site);
  addLotteryEndpoints(app, site);
  addNotificationAuthEndpoints(app);
  addGatewayEndpoints(app, site);
  addReceivingAccountEndpoints(app, site);
  addWithdrawalEndpoints(app, site);
  addDepositEndpoints(app, site);
  addDepositPromotionEndpoints(app);
  addPromotionEndpoints(app);
  addBonusEndpoints(app);
  addReferralEndpoints(app);
  addReferralApplicationEndpoints(app);
  addMemberLevelEndpoints(app);
  addGameWalletEndpoints(app, site);
  addHistoryEndpoints(app, site);
  addLobbyEndpoints(app);
  // Added last, because the URLs of games can be any path with two or three segments.
  addLaunchEndpoints(app, site);
  // Matches every path and method, so endpoints registered after this line would be unreachable.
  app.all("*", (c) => c.json({ message: "Not found" }, 404));
  // Unlike the handlers above, this one doesn't depend on its position: it also receives errors
  // from endpoints registered earlier.
  app.onError((error, c) => {
    // Such an exception carries its own response, which is sent as it is and not logged.
    if (error instanceof HTTPException) return error.getResponse();
    // The stack goes to the log only. The client gets the error's name and a general message.
    site.log(`${c.req.path}: ${error.stack}`);
    return c.json({ exception: error.name, message: "Server Error" }, 500);
  });
  return app;
};
