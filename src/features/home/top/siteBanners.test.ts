/*
 * Checks how banner records become a sorted list with complete image URLs, and how one aspect
 * ratio is chosen for all slides.
 */
import { expect, test } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { useSiteState } from "~/core/siteState";
import { commonAspectRatio, readBanners } from "./siteBanners";

test("sorts banners by `sequence`, and prefers the image for phones", () => {
  // The base URL has to be in the site state before the banners are read, because the image URLs
  // are built from it.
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
  // The sequence is compared as a number: 2 comes before 10, although "10" would come first as
  // text. Banner 3 is dropped because it has no image.
  expect(banners.map(({ id, image, link }) => [id, image, link])).toEqual([
    ["2", "https://files.example/banners/a%20b.png", "/promotion"],
    ["1", "https://files.example/banners/b.png", undefined],
  ]);
});

test("without images, there is no common aspect ratio", () => {
  expect(commonAspectRatio([], 0)).toBeUndefined();
});

// In the third case 0.5 is ignored as portrait. 2.5 and 2.52 differ by less than 5 percent, so
// each counts two similar images and 8 only one. The stable sort then keeps 2.5 first.
test.each([
  [[2.5], 2.5, "the only one"],
  [[0.5, 2.5], 2.5, "the only landscape ratio"],
  [[8, 2.5, 2.52, 0.5], 2.5, "the most frequent one"],
  [[2.5, 3], 2.5, "the first of two equally frequent ones"],
  [[0.5, 0.6], 0.5, "because there are only portrait images"],
])("the common aspect ratio of images with the ratios %j is %s, %s", (ratios, expected) => {
  expect(commonAspectRatio(ratios, ratios.length)).toBe(expected);
});

test("a portrait image doesn't determine the aspect ratio while other images are still loading", () => {
  expect(commonAspectRatio([0.5], 3)).toBeUndefined();
  expect(commonAspectRatio([0.5, 3], 3)).toBe(3);
});
