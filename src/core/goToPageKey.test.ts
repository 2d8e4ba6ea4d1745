import { afterEach, beforeEach, expect, test } from "vitest";
import { writePreference } from "~/platform/preferences";
import { goToPageKey, goToPreviousPage } from "./goToPageKey";
import { initialNavigationState, useNavigationState } from "./navigationState";
import type { PageKey } from "./pages";
import { readCommonViewData } from "./records/commonViewData";
import { startSession, useLoginState } from "./session";
import { useSiteState } from "./siteState";

const navigation = useNavigationState.getState;
const pages = () => navigation().pageHistory.map(({ page }) => page);

beforeEach(() => useNavigationState.setState(initialNavigationState, true));
afterEach(() => {
  useLoginState.setState({ loggedIn: false });
  useSiteState.setState({ common: undefined });
  for (const key of ["loginUserName", "passwordChange"]) writePreference(key, undefined);
});

test.each([
  ["Live Casino", "Live Casino", "casino"],
  ["casino", "Live Casino", "casino"],
  ["Poker", "p2p", "poker"],
  ["p2p", "p2p", "poker"],
] as const)('the key "%s" opens the page "%s" with the game category "%s"', (key, page, category) => {
  goToPageKey(key);
  expect(pages().at(-1)).toBe(page);
  expect(navigation().category).toBe(category);
});

test.each([
  ["RegisterBank", "Deposit"],
  ["getPhoneNumber", "getPhoneNumber"],
] as const)('the key "%s" opens the page "%s" without a game category', (key, page) => {
  goToPageKey(key);
  expect(pages().at(-1)).toBe(page);
  expect(navigation().category).toBeUndefined();
});

type Player = Partial<
  Record<"contact" | "name" | "agentId", string> & Record<"newName" | "password" | "guest", boolean>
>;

test.each<[description: string, leadsTo: PageKey, player: Player]>([
  [
    "a player who has to complete all required steps",
    "getPhoneNumber",
    { contact: "email", name: "demosite_7", password: true },
  ],
  ["a player who has to enter a phone number", "getPhoneNumber", { contact: "Mobile" }],
  ["a player with an unknown required detail", "Promo", { contact: "yes" }],
  ["a player who has to enter a new user name", "getPhoneNumber", { newName: true }],
  [
    "a player with an assigned user name who needs a new password",
    "ChangeUsernamePath",
    { name: "DemoSite12", password: true },
  ],
  ["a player who needs a new password", "ResetPasswordPath", { name: "demo", password: true }],
  ["a player without required steps", "Promo", { name: "demo" }],
  ["a player of a site without an ID", "Promo", { name: "demo", agentId: "" }],
  ["a guest", "Promo", { guest: true, contact: "email", name: "demosite", password: true }],
])(
  'for %s, the key "Promo" opens the page "%s"',
  (_, leadsTo, { contact, newName, name, password, guest, agentId = "demosite" }) => {
    const common = readCommonViewData({
      force_reset_email_phone: contact,
      force_reset_username: newName,
      website_settings: { agent_id: agentId },
    });
    useSiteState.setState({ common });
    writePreference("loginUserName", name);
    writePreference("passwordChange", password ? "true" : undefined);
    if (!guest) startSession();
    goToPageKey("Promo");
    expect(navigation().pageKey).toBe(leadsTo);
    expect(goToPreviousPage()).toBe(leadsTo === "Promo");
  },
);

test.each<[description: string, visited: PageKey[], wayBack: PageKey[]]>([
  ["skips the registration", ["Register", "Promo"], ["Home"]],
  [
    "skips the forms of required steps",
    ["Promo", "getPhoneNumber", "ResetPasswordPath", "Info"],
    ["Promo", "Home"],
  ],
  ["returns to each page", ["History", "playerReport"], ["History", "Home"]],
  ["returns only once to the funds page", ["Deposit", "Withdraw", "Promo", "Promo"], ["Withdraw", "Home"]],
  [
    "returns to each page, also to one that is open again",
    ["slots", "Info", "slots"],
    ["Info", "slots", "Home"],
  ],
])("Back %s: after visiting %j, it leads to %j", (_, visited, wayBack) => {
  for (const key of visited) goToPageKey(key);
  for (const key of wayBack) {
    expect(goToPreviousPage()).toBe(true);
    expect(navigation().pageKey).toBe(key);
  }
  expect(goToPreviousPage()).toBe(false);
});

test("opening the current page again keeps its state, unless `remount` is set", () => {
  goToPageKey("Promo");
  const [home, promo] = navigation().pageHistory;
  goToPageKey("Promo");
  expect(navigation().pageHistory).toEqual([home, promo]);
  goToPageKey("Promo", { remount: true });
  expect(pages()).toEqual(["Home", "Promo"]);
  expect(navigation().pageHistory[1]).not.toEqual(promo);
});
