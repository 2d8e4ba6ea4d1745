/*
 * Checks which page or URL a banner's link leads to, and which links do nothing.
 */
import { expect, test } from "vitest";
import { bannerLink } from "./bannerLink";

test.each([
  ["/promotion", "Promo"],
  ["/memo", "InboxMemo"],
  ["/Register ", "Register"],
])("a banner with the link %j opens the page %s", (link, page) => {
  expect(bannerLink({ link })).toEqual({ page });
});

test("a banner of a promotion opens the page Promo, even if it also has a link", () => {
  expect(bannerLink({ promotionRowId: "101", link: "https://a.example" })).toEqual({ page: "Promo" });
});

// Addresses without a scheme get https, and a path with a file extension is resolved against the
// client's own origin.
test.each([
  ["https://a.example/b?c=1", "https://a.example/b?c=1"],
  ["www.a.example", "https://www.a.example/"],
  ["a.example", "https://a.example/"],
  ["/files/rules.pdf", `${location.origin}/files/rules.pdf`],
])("a banner with the link %j opens the URL %s", (link, url) => {
  expect(bannerLink({ link })).toEqual({ url });
});

// "/somewhere" has no extension, so it counts as a legacy page. The script link doesn't, so
// `linkTarget` itself has to reject it.
test.each(["#", "javascript:alert(1)", "/", "/somewhere"])(
  "a banner with the link %j opens nothing",
  (link) => {
    expect(bannerLink({ link })).toBeUndefined();
  },
);

test("a banner without a link opens nothing", () => {
  expect(bannerLink({})).toBeUndefined();
});
