/*
 * Checks that file URLs follow the site's file server and that file names are encoded without
 * leaving their folder.
 */
import { afterEach, expect, test } from "vitest";
import { readCommonViewData } from "./records/commonViewData";
import { settings } from "./settings";
import { useSiteState } from "./siteState";
import { staticFile } from "./staticFiles";

// The store is shared by all tests here, and the table below expects `settings.staticUrl` as the
// base.
afterEach(() => useSiteState.setState({ common: undefined }));

test("static files use the site's file server as soon as it is known", () => {
  const before = staticFile("/ImageFile/", "logo.png");
  useSiteState.setState({ common: readCommonViewData({ base_file_url: "https://files.example/" }) });
  expect(staticFile("/ImageFile/", "logo.png")).toBe("https://files.example/ImageFile/logo.png");
  expect(before).not.toContain("files.example");
});

// A name is decoded before it is encoded, so "a%20b" doesn't become "a%2520b".
test.each([
  ["../a b#1.png", "a%20b%231.png"],
  ["%2e%2e/a%20b.png", "a%20b.png"],
  ["50% off.png", "50%25%20off.png"],
  ["new/logo.png?v=3", "new/logo.png?v=3"],
])('the file %j in the folder "bank" has the URL "…/bank/%s"', (name, encoded) => {
  expect(staticFile("/bank/", name)).toBe(`${settings.staticUrl}/bank/${encoded}`);
});
