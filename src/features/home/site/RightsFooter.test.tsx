import { expect, test } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { useSiteState } from "~/core/siteState";
import { chooseLanguage } from "~/core/texts/language";
import { appInfo } from "~/platform/appInfo";
import { show } from "~/testing/show";
import { RightsFooter } from "./RightsFooter";

// An empty title puts the full stop right after the year. "Lucky Inc." and "Play now!" already end
// with a mark and get no second one. The Thai and Chinese texts have no final full stop, so none
// is added before them.
test.each([
  ["English", "Demo Site", " Demo Site. All rights reserved."],
  ["English", "", ". All rights reserved."],
  ["English", "Lucky Inc.", " Lucky Inc. All rights reserved."],
  ["English", "Play now!", " Play now! All rights reserved."],
  ["Thailand", "Demo Site", " Demo Site สงวนลิขสิทธิ์"],
  ["Mandarin", "Demo Site", " Demo Site 版权所有"],
])(
  "copyright line in the language %s with the site title %j: the year is followed by %j",
  async (language, webTitle, expected) => {
    // The language must be set before rendering, because the footer reads its text while it
    // renders.
    await chooseLanguage(language);
    useSiteState.setState({ common: readCommonViewData({ website_settings: { webTitle } }) });
    const { container } = show(<RightsFooter />);
    // The year and the version are read at run time, so the test doesn't break when either
    // changes.
    expect(container.textContent).toBe(`© ${new Date().getFullYear()}${expected} 18+ · v${appInfo.version}`);
  },
);
