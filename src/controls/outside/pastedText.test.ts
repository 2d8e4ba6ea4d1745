/*
 * Checks the repair of pasted spaces and how links from the site's content become complete URLs.
 */
import { expect, test } from "vitest";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { replaceNonBreakingSpaces } from "./pastedText";
import { siteFileUrl } from "./siteHtmlUrls";

test("replaces non-breaking spaces only in long text without normal spaces", () => {
  // Joined by non-breaking spaces, this is one run of 32 characters, above the limit of 30.
  const line = "Every member who plays on Monday";
  expect(replaceNonBreakingSpaces(line.replaceAll(" ", "\u00a0"))).toBe(line);
  expect(replaceNonBreakingSpaces("To be played for 5\u00a0times within a week")).toContain("5\u00a0times");
});

// A known file ending decides against a host, so "rules.html#top" is a file but "site.example" a
// server. Files resolve against the root of the configured host, not below "/api/".
test.each([
  ["www.site.example", "https://www.site.example/"],
  ["wa.me/62812", "https://wa.me/62812"],
  ["site.example", "https://site.example/"],
  ["pay.site.example:8443?from=mail", "https://pay.site.example:8443/?from=mail"],
  ["//films.example/7", "https://films.example/7"],
  ["/rules/file.html", "https://office.example/rules/file.html"],
  ["rules/file.html", "https://office.example/rules/file.html"],
  ["rules.html#top", "https://office.example/rules.html#top"],
  ["banner.2024.avif", "https://office.example/banner.2024.avif"],
  ["tel:+62812", "tel:+62812"],
])("resolves the link %j to %j", (link, url) => {
  useSiteState.setState({ config: readSiteConfig({}, "https://office.example/api/") });
  expect(siteFileUrl(link)).toBe(url);
});
