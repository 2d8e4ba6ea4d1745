import { expect, test } from "vitest";
import { normalizeImageUrl, resolveImageUrl } from "./normalizeImageUrl";

test.each([
  ["//host/a//b.png", "https://host/a//b.png"],
  ["https:////host/a.png", "https://host/a.png"],
  ["https://host/a.png?v=2", "https://host/a.png?v=2"],
  ["/site/static/a.png", "/site/static/a.png"],
  ["/a/50% off%20now.png", "/a/50%25 off%20now.png"],
])("corrects the image URL %j to %j", (url, loaded) => {
  expect(normalizeImageUrl(url)).toBe(loaded);
});

test.each([["  "], [undefined]])("has no URL for an image if the back office sends %j", (url) => {
  expect(normalizeImageUrl(url)).toBeUndefined();
});

test.each([
  ["abc", "https://files/i/abc.webp"],
  ["abc.JPG", "https://files/i/abc.JPG"],
  ["//host/x", "https://host/x.webp"],
  ["http://host/x.png", "http://host/x.png"],
])("resolves the image field %j to %j", (field, url) => {
  expect(resolveImageUrl("https://files/i/", field)).toBe(url);
});

test("has no URL for a missing image field", () => {
  expect(resolveImageUrl("https://files/i/", undefined)).toBeUndefined();
});
