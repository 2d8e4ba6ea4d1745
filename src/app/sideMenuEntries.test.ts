/*
 * Feeds raw site data through `readCommonViewData` into `sideMenuEntries` and compares the names
 * and order of the resulting entries. The shared fixtures describe the usual beginning and end of
 * the menu, and each case states only what differs from a guest on a plain site.
 */
import { expect, test } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { sideMenuEntries } from "./sideMenuEntries";

/**
 * The switches come as the string "1" here and as the number 1 in `link`, so both forms are
 * covered.
 */
const page = { isOnCustomMenu: "1", custom_menu_title: "Own page" };
const link = { isOnCustomMenu2: 1 };
/**
 * Custom entries and the lottery results are expected between `start` and `end`. The position
 * matters for `slice`: `start.slice(0, 3)` drops "MenuReferral", and `start.slice(1)` makes room
 * for the funds menu after "MenuHome".
 */
const start = ["MenuHome", "MenuGames", "Promos", "MenuReferral"];
const end = ["MenuInfo", "MenuContactUs", "MenuLanguage"];
/** Labels that these tests compare. Other entries are ignored, so that new entries don't break the tests. */
const comparedLabels = [
  ...start,
  ...end,
  "MenuFunds",
  "Own page",
  "Own link",
  "Hasil Togel",
  "ComplaintForm",
];

/**
 * Fields left out fall back to a guest without template, site settings or complaint form.
 */
type Case = {
  player?: boolean;
  template?: string;
  settings?: object;
  contents?: object;
  complaints?: boolean;
  entries: string[];
};

test.each<[string, Case]>([
  ["a guest sees no funds menu", { entries: [...start, ...end] }],
  [
    "a player sees the funds menu after the home page",
    { player: true, entries: ["MenuHome", "MenuFunds", ...start.slice(1), ...end] },
  ],
  [
    "a custom page is listed above Info",
    { settings: { ...page, isOnCustomMenu2: "0" }, entries: [...start, "Own page", ...end] },
  ],
  ["a custom link is listed above Info", { settings: link, entries: [...start, "Own link", ...end] }],
  [
    "a custom link with the URL # isn't listed",
    { settings: link, contents: { custom_menu2_url: "#" }, entries: [...start, ...end] },
  ],
  [
    "a custom page is listed above a custom link",
    { settings: { ...page, ...link }, entries: [...start, "Own page", "Own link", ...end] },
  ],
  [
    "the template fennic lists the lottery results below a custom page",
    { template: "fennic", settings: page, entries: [...start, "Own page", "Hasil Togel", ...end] },
  ],
  [
    "a site without referrals has no referral entry",
    { settings: { isOffReferralMenu: "1" }, entries: [...start.slice(0, 3), ...end] },
  ],
  [
    "with an empty referral setting, the referral entry is listed",
    { settings: { isOffReferralMenu: "" }, entries: [...start, ...end] },
  ],
  ["a complaint form is listed last", { complaints: true, entries: [...start, ...end, "ComplaintForm"] }],
])("side menu: %s", (_, { player = false, template, settings, contents, complaints, entries }) => {
  // One category is enough for "MenuGames" to be listed, which `start` expects. `contents` is
  // spread last, so a case can override a default, as the one with the URL "#" does.
  const common = readCommonViewData({
    categories: ["slots"],
    is_show_complaint_form: complaints,
    website_settings: settings,
    website_contents: {
      custom_menu_mobile: "<p>Cup</p>",
      custom_menu2_title: "Own link",
      custom_menu2_url: "https://partner.example",
      ...contents,
    },
  });
  // Built-in entries are named by their label, custom ones by their title.
  const shown = sideMenuEntries(common, { loggedIn: player, template }).map(
    ({ label, title = "" }) => label ?? title,
  );
  // Filtering keeps the order, so a wrong position fails the test as well as a missing entry.
  expect(shown.filter((name) => comparedLabels.includes(name))).toEqual(entries);
});

// No content is given for the custom page, so its action can only come from the built-in entry.
// `find` skips the built-in entries, because they have no `title`.
test("a custom entry with the title of a built-in entry opens the same page", () => {
  const settings = { ...page, custom_menu_title: "Info" };
  const entries = sideMenuEntries(readCommonViewData({ website_settings: settings }), { loggedIn: false });
  expect(entries.find(({ title }) => title)?.action).toEqual({ kind: "page", page: "Info" });
});
