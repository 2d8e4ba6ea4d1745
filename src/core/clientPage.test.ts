/*
 * Checks which links `clientPage` turns into a page key and which it leaves alone. The two tables
 * store the site's hosts in the shared site state before each call.
 */
import { expect, test } from "vitest";
import { clientPage } from "./clientPage";
import { readCommonViewData } from "./records/commonViewData";
import { clearPlayer, startSession } from "./session";
import { useSiteState } from "./siteState";

const webUrl = "https://site.example, https://www.other.example/";

test.each([
  ["/promotion", "Promo"],
  ["https://www.site.example/Promotion/?from=mail#top", "Promo"],
  ["other.example/memo", "InboxMemo"],
  [`${location.origin}/register`, "Register"],
  [location.origin, "Home"],
  ["https://www.site.example", "Home"],
  ["other.example", "Home"],
])('the link %j opens the client\'s page "%s"', (link, page) => {
  useSiteState.setState({ common: readCommonViewData({ website_settings: { webUrl } }) });
  expect(clientPage(link)).toBe(page);
});

// The port is part of the compared host, so "site.example:8443" isn't "site.example".
// "/rules/file.html" gets past the host check but isn't in the page table, and "#top" has neither
// host nor path.
test.each([
  "https://games.site.example",
  "https://site.example:8443",
  "https://races.example/promotion",
  "https://site.example.evil.example/promotion",
  "/rules/file.html",
  "#top",
  "",
])("the link %j doesn't lead to a page of the client", (link) => {
  useSiteState.setState({ common: readCommonViewData({ website_settings: { webUrl } }) });
  expect(clientPage(link)).toBeUndefined();
});

test("the link to the registration opens the home page if the player is logged in", () => {
  startSession();
  // A path without a host skips the host check, so this test sets no site state.
  expect(clientPage("/register")).toBe("Home");
  clearPlayer();
});
