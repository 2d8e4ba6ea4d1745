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
const leadsTo = (pageKey: string) => ({ route: "/dashboard", pageKey });

test.each([
  { case: "open", common: open, outcome: leadsTo("Home") },
  { case: "with a newer package", version: "99.0", common: open, outcome: leadsTo("Home") },
  {
    case: "closed by message",
    common: { exception: "E", message: "Site under MAINTENANCE" },
    outcome: { route: "/maintenance" },
  },
  {
    case: "closed by status",
    common: { website_settings: { websiteStatus: 0 } },
    outcome: { route: "/maintenance" },
  },
  { case: "no status", common: { website_settings: {} }, outcome: { route: "/maintenance" } },
  { case: "status as text", common: { website_settings: { websiteStatus: "1" } }, outcome: leadsTo("Home") },
  {
    case: "status as a flag",
    common: { website_settings: { websiteStatus: true } },
    outcome: leadsTo("Home"),
  },
  { case: "half a reply", common: webPage('{"theme_number": "7", "webs'), outcome: "Failed to load data!" },
  { case: "another refusal", common: { exception: "E", message: "No such site" }, outcome: "No such site" },
  { case: "player", player: "demo", common: open, outcome: leadsTo("Home") },
  {
    case: "player with a given name",
    player: "demosite7",
    common: open,
    outcome: leadsTo("ChangeUsernamePath"),
  },
  {
    case: "player without number",
    player: "demo",
    common: { ...open, force_reset_email_phone: "mobile" },
    outcome: leadsTo("getPhoneNumber"),
  },
  { case: "a player's friend", path: "/register?ref=REF1", common: open, outcome: leadsTo("Register") },
  {
    case: "player at a friend's link",
    path: "/register?ref=REF1",
    player: "demo",
    common: open,
    outcome: leadsTo("Home"),
  },
])("start of a site: $case", async ({ version = "1.0.0", path = "/", common, player, outcome }) => {
  history.replaceState(null, "", path);
  const config = { baseUrl: "https://site.example/api", "d-key": "DEMO", version };
  Object.assign(office.answers, { "update/demo.json": config, getCommonViewData: common });
  if (player) {
    writePreference("isLoggedIn", "yes");
    writePreference("loginUserName", player);
  }
  const start = resolveStartRoute();
  if (typeof outcome === "string") await expect(start).rejects.toThrow(outcome);
  else expect(await start).toEqual(outcome);
  expect(isLoggedIn()).toBe(!!player);
  expect(readPreference("loginUserName")).toBe(player);
});

test.each([
  ["update/demo.json", 500, 1, leadsTo("Home")],
  ["getCommonViewData", 500, 1, leadsTo("Home")],
  ["getCommonViewData", 500, 2, "Failed to load data!"],
  ["getCommonViewData", 503, 1, "Failed to load data!"],
])("a start whose %s fails with %i, %i times", async (path, status, times, outcome) => {
  const answers = { "update/demo.json": { baseUrl: "https://site.example/api" }, getCommonViewData: open };
  let failures = times;
  const fail = () => (failures-- > 0 ? withStatus(status) : answers[path as keyof typeof answers]);
  Object.assign(office.answers, answers, { [path]: fail });
  const start = resolveStartRoute();
  if (typeof outcome === "string") await expect(start).rejects.toThrow(outcome);
  else expect(await start).toEqual(outcome);
});
