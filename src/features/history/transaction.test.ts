import { expect, test, vi } from "vitest";
import { filterBySearch } from "~/core/search";
import { betStatusWord } from "./betReport";
import { firstLink, paymentLink } from "./paymentLink";
import { moneyTime, readTransaction, transactionWords } from "./transaction";

vi.mock("~/core/api/headers", () => ({ backOfficeAddress: () => "https://site.example/api/" }));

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
  [moneyTime("2025-03-01 23:30:00"), 1],
  // This word stands on the badge only, which isn't looked through.
  ["confirmed", 0],
])("%s finds %i", (typed, found) => {
  expect(filterBySearch(rows, typed, transactionWords("updatedAt"))).toHaveLength(found);
});

test("a day finds what happened on it by the phone's clock", () => {
  vi.stubEnv("TZ", "Asia/Jakarta");
  const found = ["2025-03-01", "2025-03-02"].map(
    (day) => filterBySearch(rows, day, transactionWords("updatedAt")).length,
  );
  vi.unstubAllEnvs();
  expect(found).toEqual([0, 1]);
});

test.each([
  ['<a href="https://pay.example/1">Pay</a> <a href="/help">Help</a>', "https://pay.example/1"],
  ['<p><a class="b" href="/site/pay/7?a=1&amp;b=2">Pay</a></p>', "https://site.example/site/pay/7?a=1&b=2"],
  ['<a href="javascript:alert(1)">Pay</a>', undefined],
  ['<a href="intent://pay">Pay</a>', undefined],
  ["<a>Pay</a>", undefined],
  ["Paid", undefined],
])("%s leads to %s", (html, address) => {
  expect(firstLink(html, "https://site.example/api/")).toBe(address);
});

test("only an open payment can be paid", () => {
  const actions = '<a href="/pay">Pay</a>';
  const open = ["1", "2", "5"].filter((status) => paymentLink({ status, actions }));
  expect(open).toEqual(["1", "5"]);
});

test.each([
  ["1", "12.5", "WON"],
  ["4", "-0.5", "LOSE"],
  ["1", "0.00", "DRAW"],
  ["3", "5", "VOID"],
  ["6", "5", "CANCEL"],
  ["1", undefined, undefined],
  [undefined, "5", undefined],
])("a bet of state %s that brought %s: %s", (status, winLose, word) => {
  expect(betStatusWord({ status, winLose })).toBe(word);
});
