/*
 * Checks that values can't break out of their place in a path, and that only URLs below the base
 * are turned into paths.
 */
import { expect, test } from "vitest";
import { joinPath, toApiPath, withQuery } from "./paths";

test("values in a path or query are encoded and can't change the path", () => {
  expect(joinPath("bet_details", "1/../?x=1")).toBe("bet_details/1%2F..%2F%3Fx%3D1");
  // The part ".." is emptied, which leaves two slashes. "a%20b" is decoded first, so it doesn't
  // become "a%2520b".
  expect(joinPath("slots", "..", "a%20b")).toBe("slots//a%20b");
  expect(withQuery("subGameLaunch", { gameID: "a&b", subGameID: undefined })).toBe(
    "subGameLaunch?gameID=a%26b&subGameID=null",
  );
});

test("the path of a back office URL is relative to the base URL", () => {
  const url = "https://office.example/api/pay/7?key=a%2Fb";
  expect(toApiPath("https://office.example/api/", url)).toBe("pay/7?key=a%2Fb");
});

// "/apiary" fails because the base path "/api/" ends in a slash. "pay/7" can't be parsed without a
// base.
test.each([
  "https://office.example/api/../admin",
  "https://office.example/apiary",
  "https://office.example.evil.example/api/pay",
  "https://office.example@evil.example/api/pay",
  "http://office.example/api/pay",
  "pay/7",
])("%j isn't a URL of the back office", (url) => {
  expect(toApiPath("https://office.example/api/", url)).toBeUndefined();
});
