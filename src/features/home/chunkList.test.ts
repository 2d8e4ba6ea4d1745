/*
 * Checks how lists are split into pages: page lengths and order for `chunkList`, and the overlap
 * of the last two pages for `chunkIntoFullPages`.
 */
import { expect, test } from "vitest";
import { chunkIntoFullPages, chunkList } from "./chunkList";

test.each([
  [0, 6, "one empty page", [0]],
  [5, 6, "one page with 5", [5]],
  [9, 8, "pages with 8 and 1", [8, 1]],
  [14, 6, "pages with 6, 6 and 2", [6, 6, 2]],
  [16, 8, "pages with 8 and 8", [8, 8]],
])("splits %i games into pages of up to %i games: %s", (count, size, _, pages) => {
  const games = Array.from({ length: count }, (_, index) => index);
  expect(chunkList(games, size).map((page) => page.length)).toEqual(pages);
  // Joined together again, the pages must give the same list, so no game is lost, doubled or
  // moved.
  expect(chunkList(games, size).flat()).toEqual(games);
});

test("fills up the last page with games of the previous page", () => {
  const games = [1, 2, 3, 4, 5, 6, 7, 8];
  expect(chunkIntoFullPages(games, 6)).toEqual([games.slice(0, 6), [3, 4, 5, 6, 7, 8]]);
  // With one page there is no previous page to borrow from, so eight games stay eight although
  // nine would fit.
  expect(chunkIntoFullPages(games, 9)).toEqual([games]);
});
