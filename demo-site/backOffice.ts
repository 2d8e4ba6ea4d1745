import { type Context, Hono } from "hono";
import { bodyLimit } from "hono/body-limit";
import { HTTPException } from "hono/http-exception";
import { addAccountChanges } from "./accountChanges.ts";
import { addBankingInfo } from "./bankingInfo.ts";
import { addBonuses } from "./bonuses.ts";
import { addCaptchas } from "./captcha.ts";
import { addCommonView } from "./commonView.ts";
import { addComplaints } from "./complaints.ts";
import { addDepositPromotions } from "./depositPromotions.ts";
import { addDeposits } from "./deposits.ts";
import { addFieldValidation } from "./fieldValidation.ts";
import { addGameWallets } from "./gameWallets.ts";
import { addGateways } from "./gateways.ts";
import { addBetDetails, addHistory } from "./history.ts";
import { addHomeView } from "./homeView.ts";
import { addInbox } from "./inbox.ts";
import { addJackpot } from "./jackpot.ts";
import { addLaunches } from "./launch.ts";
import { addLobbies } from "./lobbies.ts";
import { addLogin } from "./login.ts";
import { addLottery } from "./lottery.ts";
import { addMemberLevels } from "./memberLevels.ts";
import { addBalances } from "./money.ts";
import { addMoneyErrors } from "./moneyErrors.ts";
import { addNotificationAuth } from "./notifications.ts";
import { addPasswordReset } from "./passwordReset.ts";
import { addProfile } from "./profile.ts";
import { addPromotions } from "./promotions.ts";
import { addReceivingAccounts } from "./receivingAccounts.ts";
import { addReferral } from "./referral.ts";
import { addReferralApplication } from "./referralApplication.ts";
import { addRegistration } from "./registration.ts";
import { addSecondFactor } from "./secondFactor.ts";
import { type Session, withSession } from "./sessions.ts";
import type { Site } from "./site.ts";
import { addWithdrawals } from "./withdrawals.ts";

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

/** Serves all paths under `/site/api/`. Each `add…` function adds the paths of one subject. */
export const createBackOffice = (site: Site): BackOffice => {
  const app: BackOffice = new Hono();
  // Added before the header check, because a browser opens this page without the client's headers.
  addBetDetails(app, site);
  app.use(async (c, next) => {
    // Connection test of the client. Any response shows that the server can be reached.
    if (c.req.method === "HEAD") return c.body(null, 204);
    const isKnownSite = c.req.header("d-key") === site.settings.site && c.req.header("x-api-key") === apiKey;
    if (!isKnownSite) return c.json({ message: "Unknown site" }, 403);
    if (site.settings.common === "maintenance") return c.json(maintenanceError, 503);
    return site.settings.gone === "1" ? c.json(goneError, 410) : next();
  });
  // The limit of 1 MiB is nginx's default.
  const sendTooLarge = (c: Context) => c.html("<h1>413 Request Entity Too Large</h1>", 413);
  app.use(bodyLimit({ maxSize: 2 ** 20, onError: sendTooLarge }));
  app.use(withSession(site));
  addLogin(app, site);
  addSecondFactor(app);
  addCaptchas(app, site);
  addPasswordReset(app, site);
  addFieldValidation(app, site);
  addRegistration(app, site);
  addProfile(app);
  addAccountChanges(app, site);
  addMoneyErrors(app, site);
  addBalances(app);
  addCommonView(app, site);
  addBankingInfo(app);
  addHomeView(app, site);
  addInbox(app);
  addComplaints(app, site);
  addJackpot(app, site);
  addLottery(app, site);
  addNotificationAuth(app);
  addGateways(app, site);
  addReceivingAccounts(app, site);
  addWithdrawals(app, site);
  addDeposits(app, site);
  addDepositPromotions(app);
  addPromotions(app);
  addBonuses(app);
  addReferral(app);
  addReferralApplication(app);
  addMemberLevels(app);
  addGameWallets(app, site);
  addHistory(app, site);
  addLobbies(app);
  // Added last, because the URLs of games can be any path with two or three segments.
  addLaunches(app, site);
  app.all("*", (c) => c.json({ message: "Not found" }, 404));
  app.onError((error, c) => {
    if (error instanceof HTTPException) return error.getResponse();
    site.log(`${c.req.path}: ${error.stack}`);
    return c.json({ exception: error.name, message: "Server Error" }, 500);
  });
  return app;
};
