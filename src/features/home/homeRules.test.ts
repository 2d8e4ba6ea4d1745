/*
 * Checks the rules for banner links, game pages and the place of the event's picture by calling
 * plain functions with literal values, so no component has to be rendered.
 */
import { expect, test } from "vitest";
import { chunkList, fullPages } from "./chunkList";
import { bannerLink } from "./top/bannerLink";
import { freePlace } from "./top/useWayAside";

test.each([
  [{ promotionRowId: "101", link: "https://a.example" }, { page: "Promo" }],
  [{ link: "/promotion" }, { page: "Promo" }],
  [{ link: "/memo" }, { page: "InboxMemo" }],
  [{ link: "/Register " }, { page: "Register" }],
  [{ link: "https://a.example/b?c=1" }, { address: "https://a.example/b?c=1" }],
  [{ link: "www.a.example" }, { address: "https://www.a.example/" }],
  [{ link: "javascript:alert(1)" }, undefined],
  [{ link: "/" }, undefined],
  [{ link: "/somewhere" }, undefined],
  [{}, undefined],
])("a banner with %j leads to %j", (banner, link) => {
  expect(bannerLink(banner)).toEqual(link);
});

// No games still make one page, an empty one, hence [0] in the first row.
test.each([
  [0, 6, [0]],
  [5, 6, [5]],
  [9, 8, [8, 1]],
  [14, 6, [6, 6, 2]],
  [16, 8, [8, 8]],
])("%i games in pages of %i", (count, size, pages) => {
  const games = Array.from({ length: count }, (_, index) => index);
  expect(chunkList(games, size).map((page) => page.length)).toEqual(pages);
  expect(chunkList(games, size).flat()).toEqual(games);
});

// Eight games in sixes leave two for the last page, so games 3 to 6 appear on both pages.
test("the last page is filled up with games of the page before", () => {
  const games = [1, 2, 3, 4, 5, 6, 7, 8];
  expect(fullPages(games, 6)).toEqual([games.slice(0, 6), [3, 4, 5, 6, 7, 8]]);
  expect(fullPages(games, 9)).toEqual([games]);
});

// The picture is 60 high and wants its top at 300. A button from 340 on would overlap it, so it
// moves up to 340 - 60 = 280. The gap from 310 to 350 is too low for it, so it goes above both
// buttons, to 270 - 60 = 210.
test.each([
  ["nothing in its way", [], 300],
  ["a button below its middle", [{ top: 340, bottom: 380 }], 280],
  [
    "no room between two buttons",
    [
      { top: 270, bottom: 310 },
      { top: 350, bottom: 400 },
    ],
    210,
  ],
  ["buttons everywhere", [{ top: 0, bottom: 700 }], 300],
])("with %s the event's picture stands at the right place", (_, taken, place) => {
  expect(freePlace(300, 60, 700, taken)).toBe(place);
});
