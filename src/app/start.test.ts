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
  for (const key of ["isLoggedIn", "loginUserName", "passwordChange"]) writePreference(key, undefined);
});

const open = { theme_number: "7", website_settings: { websiteStatus: 1, agent_id: "demosite" } };
const dashboardWith = (pageKey: string) => ({ route: "/dashboard", pageKey });

test.each([
  { case: "site is open", common: open, outcome: dashboardWith("Home") },
  {
    case: "newer Android version, in a browser",
    version: "99.0",
    common: open,
    outcome: dashboardWith("Home"),
  },
  {
    case: "maintenance reported by exception",
    common: { exception: "E", message: "Site under MAINTENANCE" },
    outcome: { route: "/maintenance" },
  },
  {
    case: "site status is 0",
    common: { website_settings: { websiteStatus: 0 } },
    outcome: { route: "/maintenance" },
  },
  { case: "site status is missing", common: { website_settings: {} }, outcome: { route: "/maintenance" } },
  {
    case: 'site status is the text "1"',
    common: { website_settings: { websiteStatus: "1" } },
    outcome: dashboardWith("Home"),
  },
  {
    case: "site status is true",
    common: { website_settings: { websiteStatus: true } },
    outcome: dashboardWith("Home"),
  },
  {
    case: "response is incomplete",
    common: webPage('{"theme_number": "7", "webs'),
    outcome: "Failed to load data!",
  },
  {
    case: "site reports another exception",
    common: { exception: "E", message: "No such site" },
    outcome: "No such site",
  },
  { case: "player is logged in", player: "demo", common: open, outcome: dashboardWith("Home") },
  {
    case: "player has an assigned user name",
    player: "demosite7",
    common: open,
    outcome: dashboardWith("ChangeUsernamePath"),
  },
  {
    case: "player has to enter a phone number",
    player: "demo",
    common: { ...open, force_reset_email_phone: "mobile" },
    outcome: dashboardWith("getPhoneNumber"),
  },
  {
    case: "guest opens an invitation link",
    path: "/register?ref=REF1",
    common: open,
    outcome: dashboardWith("Register"),
  },
  {
    case: "player opens an invitation link",
    path: "/register?ref=REF1",
    player: "demo",
    common: open,
    outcome: dashboardWith("Home"),
  },
])(
  "start leads to the right page or error: $case",
  async ({ version = "1.0.0", path = "/", common, player, outcome }) => {
    history.replaceState(null, "", path);
    const config = { baseUrl: "https://site.example/api", "d-key": "DEMO", version };
    Object.assign(office.responses, { "update/demo.json": config, getCommonViewData: common });
    if (player) {
      writePreference("isLoggedIn", "yes");
      writePreference("loginUserName", player);
    }
    const start = resolveStartRoute();
    if (typeof outcome === "string") await expect(start).rejects.toThrow(outcome);
    else expect(await start).toEqual(outcome);
    expect(isLoggedIn()).toBe(!!player);
    expect(readPreference("loginUserName")).toBe(player);
  },
);

test.each([
  ["update/demo.json", 500, 1, dashboardWith("Home")],
  ["getCommonViewData", 500, 1, dashboardWith("Home")],
  ["getCommonViewData", 500, 2, "Failed to load data!"],
  ["getCommonViewData", 503, 1, "Failed to load data!"],
])("%s fails with status %i, %i times: the start leads to %j", async (path, status, times, outcome) => {
  const responses = { "update/demo.json": { baseUrl: "https://site.example/api" }, getCommonViewData: open };
  let failures = times;
  const fail = () => (failures-- > 0 ? withStatus(status) : responses[path as keyof typeof responses]);
  Object.assign(office.responses, responses, { [path]: fail });
  const start = resolveStartRoute();
  if (typeof outcome === "string") await expect(start).rejects.toThrow(outcome);
  else expect(await start).toEqual(outcome);
});
