import { expect, test } from "vitest";
import { clientPage, isOwnAddress } from "./clientPage";
import { readCommonViewData } from "./records/commonViewData";
import { clearPlayer, startSession } from "./session";
import { useSiteState } from "./siteState";

const webUrl = "https://site.example, https://www.other.example/";

test.each([
  ["/promotion", "Promo"],
  ["https://www.site.example/Promotion/?from=mail#top", "Promo"],
  ["other.example/memo", "InboxMemo"],
  [`${location.origin}/register`, "Register"],
  ["https://site.example", "Home"],
  ["https://races.example/promotion", undefined],
  ["https://site.example.evil.example/promotion", undefined],
  ["/rules/file.html", undefined],
  ["#top", undefined],
  ["", undefined],
])("the link %j means the page %s", (link, page) => {
  useSiteState.setState({ common: readCommonViewData({ website_settings: { webUrl } }) });
  expect(clientPage(link)).toBe(page);
});

test.each([
  [location.origin, true],
  ["https://www.site.example", true],
  ["https://other.example", true],
  ["https://games.site.example", false],
  ["https://site.example:8443", false],
])("%s leads to the site's own server: %s", (address, isOwn) => {
  useSiteState.setState({ common: readCommonViewData({ website_settings: { webUrl } }) });
  expect(isOwnAddress(address)).toBe(isOwn);
});

test("whoever is logged in isn't led to the registration", () => {
  startSession();
  expect(clientPage("/register")).toBe("Home");
  clearPlayer();
});
