/*
 * Checks the helpers that turn outside input into values the client can use: versions, amounts,
 * limits, URLs, paths and search terms. Most tests are tables of an input and its expected result,
 * including input that has to be rejected.
 */
import { afterEach, expect, test } from "vitest";
import { formatMoney, parseAmount, parseLimit } from "./amounts";
import { joinPath, pathBeneath, withQuery } from "./api/paths";
import { matching } from "./matching";
import { readCommonViewData } from "./records/commonViewData";
import { useSiteState } from "./siteState";
import { staticFile } from "./staticFiles";
import { isOlder } from "./versions";

// A file server set by one test would otherwise remain in the store for the next.
afterEach(() => useSiteState.setState({ common: undefined }));

// Parts are compared as numbers: 9 - 10 is negative, so "1.9.1" is older than "1.10", although it
// is greater as text.
test.each([
  ["1.9.1", "1.10", true],
  ["1.10", "1.9.1", false],
  ["1.2.9", "1.2.10", true],
  ["1.2", "1.2.0", false],
  ["1.2.3-beta", "9.0", false],
  ["1.0", undefined, false],
])("version %s is older than %s: %s", (installed, newest, older) => {
  expect(isOlder(installed, newest)).toBe(older);
});

// The dot in "Rp." isn't taken for a decimal point. A number with too many digits gives
// `undefined` instead of a rounded amount.
test.each([
  ["1,234,567.89", 1234567.89, "IDR 1,234,567.89"],
  ["IDR 1,500", 1500, "IDR 1,500.00"],
  ["-250", -250, "IDR -250.00"],
  ["IDR -0.50", -0.5, "IDR -0.50"],
  ["0.50", 0.5, "IDR 0.50"],
  [".50", 0.5, "IDR 0.50"],
  ["Rp. 1,500.00", 1500, "IDR 1,500.00"],
  ["999999999999999999999", undefined, undefined],
  ["", undefined, undefined],
  ["-", undefined, undefined],
  ["1.2.3", undefined, undefined],
])("amount %j", (written, amount, shown) => {
  expect(parseAmount(written)).toBe(amount);
  if (amount === undefined || !shown) return;
  expect(formatMoney(amount, "IDR")).toBe(shown);
  // Formatted money has to be readable again: -0.5 becomes "IDR -0.50" and then -0.5.
  expect(parseAmount(shown)).toBe(amount);
});

// A dot can separate thousands or decimals. In "100.000", three digits follow it, so it separates
// thousands. "0.001" starts with a zero and "1,000.000" already has a comma for the thousands, so
// their dots are decimal points.
test.each([
  ["1.000.000", 1_000_000],
  ["100.000", 100_000],
  ["Rp 100.000", 100_000],
  ["2,500", 2500],
  ["10.5", 10.5],
  ["10.50", 10.5],
  ["0.001", 0.001],
  ["1,000.000", 1000],
  [100.5, 100.5],
  ["", undefined],
  ["no limit", undefined],
])("limit %j", (written, limit) => {
  expect(parseLimit(written)).toBe(limit);
});

// An amount that rounds to zero is shown without a minus sign.
test.each([
  [1.1 - 0.3, "0.80"],
  [-0.004, "0.00"],
  [987_654_321_098.76, "987,654,321,098.76"],
])("%d is shown as %s", (amount, shown) => {
  expect(formatMoney(amount, "")).toBe(shown);
});

test("a static file follows the base that the site names later, and stays under it", () => {
  const before = staticFile("/ImageFile/", "logo.png");
  useSiteState.setState({ common: readCommonViewData({ base_file_url: "https://files.example/" }) });
  expect(staticFile("/ImageFile/", "logo.png")).toBe("https://files.example/ImageFile/logo.png");
  expect(before).not.toContain("files.example");
  expect(staticFile("/bank/", "../a b#1.png")).toBe("https://files.example/bank/a%20b%231.png");
});

test("what is joined into a path can't change it", () => {
  // The slashes and the question mark are encoded, so the value stays a single part of the path.
  expect(joinPath("bet_details", "1/../?x=1")).toBe("bet_details/1%2F..%2F%3Fx%3D1");
  // The part ".." is emptied but keeps its place, and "a%20b" isn't encoded twice.
  expect(joinPath("slots", "..", "a%20b")).toBe("slots//a%20b");
  expect(withQuery("subGameLaunch", { gameID: "a&b", subGameID: undefined })).toBe(
    "subGameLaunch?gameID=a%26b&subGameID=null",
  );
});

test.each([
  ["https://office.example/api/pay/7?key=a%2Fb", "pay/7?key=a%2Fb"],
  ["https://office.example/api/../admin", undefined],
  ["https://office.example/apiary", undefined],
  ["https://office.example.evil.example/api/pay", undefined],
  ["https://office.example@evil.example/api/pay", undefined],
  ["http://office.example/api/pay", undefined],
  ["pay/7", undefined],
])("%s has the path %s", (address, path) => {
  expect(pathBeneath("https://office.example/api/", address)).toBe(path);
});

test("a search finds any part of a word, in any case and with blanks around it", () => {
  const games = ["Slot City", "Dice", "Moon slots"];
  // An item can be searched by several texts, and `undefined` among them is skipped.
  expect(matching(games, " SLOT ", (name) => [undefined, name])).toEqual(["Slot City", "Moon slots"]);
});
