import { expect, test } from "vitest";
import { joinPath, toApiPath, withQuery } from "./paths";

test("values in a path or query are encoded and can't change the path", () => {
  expect(joinPath("bet_details", "1/../?x=1")).toBe("bet_details/1%2F..%2F%3Fx%3D1");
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
])("the URL %s has the back office path %s", (address, path) => {
  expect(toApiPath("https://office.example/api/", address)).toBe(path);
});
