import { expect, test } from "vitest";
import { chunkIntoFullPages, chunkList } from "./chunkList";

test.each([
  [0, 6, [0]],
  [5, 6, [5]],
  [9, 8, [8, 1]],
  [14, 6, [6, 6, 2]],
  [16, 8, [8, 8]],
])("splits %i games into pages of up to %i: the pages have %j games", (count, size, pages) => {
  const games = Array.from({ length: count }, (_, index) => index);
  expect(chunkList(games, size).map((page) => page.length)).toEqual(pages);
  expect(chunkList(games, size).flat()).toEqual(games);
});

test("fills up the last page with games of the previous page", () => {
  const games = [1, 2, 3, 4, 5, 6, 7, 8];
  expect(chunkIntoFullPages(games, 6)).toEqual([games.slice(0, 6), [3, 4, 5, 6, 7, 8]]);
  expect(chunkIntoFullPages(games, 9)).toEqual([games]);
});
