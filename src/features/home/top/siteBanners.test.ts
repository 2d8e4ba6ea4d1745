import { expect, test } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { useSiteState } from "~/core/siteState";
import { commonAspectRatio, readBanners } from "./siteBanners";

test("banners come by their sequence, with the picture for phones", () => {
  useSiteState.setState({ common: readCommonViewData({ base_file_url: "https://files.example" }) });
  const banners = readBanners(
    readCommonViewData({
      babysite_sliding_banners: [
        { id: 1, sequence: "10", bannerImage: "b.png" },
        { id: 2, sequence: "2", bannerImage: "b.png", mobilebannerImage: "a b.png", bannerUrl: "/promotion" },
        { id: 3, sequence: "1" },
      ],
    }),
  );
  expect(banners.map(({ id, image, link }) => [id, image, link])).toEqual([
    ["2", "https://files.example/banners/a%20b.png", "/promotion"],
    ["1", "https://files.example/banners/b.png", undefined],
  ]);
});

test.each([
  [[], undefined],
  [[2.5], 2.5],
  [[0.5, 2.5], 2.5],
  [[8, 2.5, 2.52, 0.5], 2.5],
  [[2.5, 3], 2.5],
  [[0.5, 0.6], 0.5],
])("banners of the shapes %j are shown as %s", (shapes, usual) => {
  expect(commonAspectRatio(shapes, shapes.length)).toBe(usual);
});

test("an upright banner alone tells no shape while others are on their way", () => {
  expect(commonAspectRatio([0.5], 3)).toBeUndefined();
  expect(commonAspectRatio([0.5, 3], 3)).toBe(3);
});
