import { afterEach, expect, test } from "vitest";
import { readCommonViewData } from "./records/commonViewData";
import { useSiteState } from "./siteState";
import { staticFile } from "./staticFiles";

afterEach(() => useSiteState.setState({ common: undefined }));

test("a static file follows the base that the site names later, and stays under it", () => {
  const before = staticFile("/ImageFile/", "logo.png");
  useSiteState.setState({ common: readCommonViewData({ base_file_url: "https://files.example/" }) });
  expect(staticFile("/ImageFile/", "logo.png")).toBe("https://files.example/ImageFile/logo.png");
  expect(before).not.toContain("files.example");
  expect(staticFile("/bank/", "../a b#1.png")).toBe("https://files.example/bank/a%20b%231.png");
});
