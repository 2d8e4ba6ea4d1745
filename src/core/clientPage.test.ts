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
  ["https://games.site.example", undefined],
  ["https://site.example:8443", undefined],
  ["https://races.example/promotion", undefined],
  ["https://site.example.evil.example/promotion", undefined],
  ["/rules/file.html", undefined],
  ["#top", undefined],
  ["", undefined],
])("the link %j opens the page %s", (link, page) => {
  useSiteState.setState({ common: readCommonViewData({ website_settings: { webUrl } }) });
  expect(clientPage(link)).toBe(page);
});

test("the link to the registration opens the home page if the player is logged in", () => {
  startSession();
  expect(clientPage("/register")).toBe("Home");
  clearPlayer();
});
