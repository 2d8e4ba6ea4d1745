/*
 * Checks how transactions are searched, how their payment link is found and how a bet's result is
 * derived. The search tests share two rows built by readTransaction from raw data, so reading and
 * searching are tested together.
 */
import { expect, test, vi } from "vitest";
import { filterBySearch } from "~/core/search";
import { betStatusKey } from "./betReport";
import { findFirstLink, findPaymentLink } from "./findPaymentLink";
import { formatTransactionTime, readTransaction, transactionSearchFields } from "./transaction";

// Vitest hoists this above the imports, so findPaymentLink gets the fixed base URL, against which
// a relative link such as "/pay" is resolved.
vi.mock("~/core/api/headers", () => ({ backOfficeUrl: () => "https://site.example/api/" }));

/**
 * The second row has no time and an amount that can't be parsed, so the search also has to cope
 * with those.
 */
const rows = [
  readTransaction({
    trans_id: "ABC1",
    status_name: "Confirmed",
    updated_at: "2025-03-01 23:30:00",
    amount: "1234.5",
    admin_remark: " ",
  }),
  readTransaction({ trans_id: 2, status_name: "Rejected", updated_at: null, amount: "soon" }),
];

test.each([
  ["", 2],
  [" abc1 ", 1],
  ["1,234.50", 1],
  ["1234.5", 1],
  [formatTransactionTime("2025-03-01 23:30:00"), 1],
  // The search doesn't look at the status shown in the badge.
  ["confirmed", 0],
])("the search text %j finds %i of 2 transactions", (typed, found) => {
  expect(filterBySearch(rows, typed, transactionSearchFields("updatedAt"))).toHaveLength(found);
});

test("the search finds transactions by their date in the phone's time zone", () => {
  // Jakarta is seven hours ahead of UTC, so 23:30 on 1 March is 06:30 on 2 March there.
  vi.stubEnv("TZ", "Asia/Jakarta");
  const found = ["2025-03-01", "2025-03-02"].map(
    (day) => filterBySearch(rows, day, transactionSearchFields("updatedAt")).length,
  );
  // Restored before the assertion, so that a failure doesn't leave the zone changed for later
  // tests.
  vi.unstubAllEnvs();
  expect(found).toEqual([0, 1]);
});

test.each([
  ['<a href="https://pay.example/1">Pay</a> <a href="/help">Help</a>', "https://pay.example/1"],
  ['<p><a class="b" href="/site/pay/7?a=1&amp;b=2">Pay</a></p>', "https://site.example/site/pay/7?a=1&b=2"],
])("the first link in the HTML '%s' is %s", (html, url) => {
  expect(findFirstLink(html, "https://site.example/api/")).toBe(url);
});

// The first two are valid URLs rejected for their protocol; the others have no href or no link at
// all.
test.each(['<a href="javascript:alert(1)">Pay</a>', '<a href="intent://pay">Pay</a>', "<a>Pay</a>", "Paid"])(
  "finds no web link in the HTML '%s'",
  (html) => {
    expect(findFirstLink(html, "https://site.example/api/")).toBeUndefined();
  },
);

test("a transaction has a payment link only with status 1 or 5", () => {
  const actions = '<a href="/pay">Pay</a>';
  const open = ["1", "2", "5"].filter((status) => findPaymentLink({ status, actions }));
  expect(open).toEqual(["1", "5"]);
});

// The status is decided before the amount: 3 and 6 give VOID and CANCEL although the amount is
// positive.
test.each([
  ["1", "12.5", "WON"],
  ["4", "-0.5", "LOSE"],
  ["1", "0.00", "DRAW"],
  ["3", "5", "VOID"],
  ["6", "5", "CANCEL"],
])("a bet with status %s and the win/lose amount %s has the result %s", (status, winLose, word) => {
  expect(betStatusKey({ status, winLose })).toBe(word);
});

test.each([
  ["win/lose amount", { status: "1" }],
  ["status", { winLose: "5" }],
])("a bet without a %s has no result", (_, bet) => {
  expect(betStatusKey(bet)).toBeUndefined();
});
