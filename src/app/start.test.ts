/*
 * Runs `resolveStartRoute` against a fake back office and checks the route it returns or the error
 * it rejects with. The first table varies the responses, the address and the remembered player;
 * the second makes one of the two required requests fail a given number of times. Each test fills
 * `office.responses` before the start, because the start requests the site's configuration first
 * and the common data after it. Stores and preferences outlive a test, so they are reset after
 * each one.
 */
import { afterEach, expect, test } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { isLoggedIn, useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { readPreference, writePreference } from "~/platform/preferences";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { resolveStartRoute } from "./start";

const office = fakeBackOffice();

afterEach(() => {
  useLoginState.setState({ loggedIn: false });
  useNavigationState.setState({ goneNotice: undefined });
  useSiteState.setState({ common: undefined });
  // The start reads the login back from preferences, so a name left here would log in the guest of
  // the next case.
  for (const key of ["isLoggedIn", "loginUserName", "passwordChange"]) writePreference(key, undefined);
});

/**
 * `agent_id` matters for the user name cases: "demosite7" is this id plus a digit and leads to
 * `ChangeUsernamePath`, while "demo" leads to the home page.
 */
const open = { theme_number: "7", website_settings: { websiteStatus: 1, agent_id: "demosite" } };
const dashboardWith = (pageKey: string) => ({ route: "/dashboard", pageKey });

/**
 * An `outcome` that is a string is the message of the expected rejection; an object is the
 * expected start target. `common` is `unknown` because some cases answer with an exception or a
 * broken response.
 */
type Case = { version?: string; path?: string; player?: string; common: unknown; outcome: object | string };

test.each<[string, Case]>([
  ["the home page of an open site", { common: open, outcome: dashboardWith("Home") }],
  [
    "the home page in a browser, even if there is a newer Android version",
    { version: "99.0", common: open, outcome: dashboardWith("Home") },
  ],
  [
    "the maintenance page if an exception reports maintenance",
    { common: { exception: "E", message: "Site under MAINTENANCE" }, outcome: { route: "/maintenance" } },
  ],
  [
    "the maintenance page if the site status is 0",
    { common: { website_settings: { websiteStatus: 0 } }, outcome: { route: "/maintenance" } },
  ],
  [
    "the maintenance page if the site status is missing",
    { common: { website_settings: {} }, outcome: { route: "/maintenance" } },
  ],
  [
    'the home page if the site status is the string "1"',
    { common: { website_settings: { websiteStatus: "1" } }, outcome: dashboardWith("Home") },
  ],
  [
    "the home page if the site status is `true`",
    { common: { website_settings: { websiteStatus: true } }, outcome: dashboardWith("Home") },
  ],
  [
    "an error if the response is incomplete",
    { common: webPage('{"theme_number": "7", "webs'), outcome: "Failed to load data!" },
  ],
  [
    "the back office's message if it reports another exception",
    { common: { exception: "E", message: "No such site" }, outcome: "No such site" },
  ],
  ["the home page to a logged-in player", { player: "demo", common: open, outcome: dashboardWith("Home") }],
  [
    "the user name form to a player with an assigned user name",
    { player: "demosite7", common: open, outcome: dashboardWith("ChangeUsernamePath") },
  ],
  [
    "the phone number form to a player who has to enter a phone number",
    {
      player: "demo",
      common: { ...open, force_reset_email_phone: "mobile" },
      outcome: dashboardWith("getPhoneNumber"),
    },
  ],
  [
    "the registration to a guest who opens an invitation link",
    { path: "/register?ref=REF1", common: open, outcome: dashboardWith("Register") },
  ],
  [
    "the home page instead of the registration to a player who opens an invitation link",
    { path: "/register?ref=REF1", player: "demo", common: open, outcome: dashboardWith("Home") },
  ],
])(
  "at startup, the client shows %s",
  async (_, { version = "1.0.0", path = "/", common, player, outcome }) => {
    history.replaceState(null, "", path);
    const config = { baseUrl: "https://site.example/api", "d-key": "DEMO", version };
    Object.assign(office.responses, { "update/demo.json": config, getCommonViewData: common });
    // Only the preferences are written, not the login store, so the check of `isLoggedIn()` below
    // proves that the start itself restored the login.
    if (player) {
      writePreference("isLoggedIn", "yes");
      writePreference("loginUserName", player);
    }
    // Not awaited here, because a rejection has to reach `rejects` below instead of ending the
    // test.
    const start = resolveStartRoute();
    if (typeof outcome === "string") await expect(start).rejects.toThrow(outcome);
    else expect(await start).toEqual(outcome);
    expect(isLoggedIn()).toBe(!!player);
    expect(readPreference("loginUserName")).toBe(player);
  },
);

test.each([
  ["update/demo.json", 1, 500, "the home page after a retry", dashboardWith("Home")],
  ["getCommonViewData", 1, 500, "the home page after a retry", dashboardWith("Home")],
  ["getCommonViewData", 2, 500, "an error after one retry", "Failed to load data!"],
  ["getCommonViewData", 1, 503, "an error, without a retry", "Failed to load data!"],
])("if %s fails %i× with status %i, the client starts with %s", async (path, times, status, _, outcome) => {
  const responses = { "update/demo.json": { baseUrl: "https://site.example/api" }, getCommonViewData: open };
  let failures = times;
  // Counts down per request. With `times` 1, the first request fails (1 > 0) and the repeated one
  // gets the normal response (0 > 0 is false); with 2, the repeated one fails too, and the start
  // rejects. After status 503 there is no second request, so a single failure is enough.
  const fail = () => (failures-- > 0 ? withStatus(status) : responses[path as keyof typeof responses]);
  // `[path]: fail` has to come last, since later sources of `Object.assign` replace the normal
  // response of the same name.
  Object.assign(office.responses, responses, { [path]: fail });
  const start = resolveStartRoute();
  if (typeof outcome === "string") await expect(start).rejects.toThrow(outcome);
  else expect(await start).toEqual(outcome);
});
