/*
 * Checks with pairs of input and output how image addresses are repaired and completed.
 */
import { expect, test } from "vitest";
import { normalizeImageUrl, resolveImageUrl } from "./normalizeImageUrl";

// The first address only gets a scheme in front, so the "//" in its path stays. In the last one,
// "% " becomes "%25 ", but "%20" is already a valid escape and isn't escaped twice.
test.each([
  ["//host/a//b.png", "https://host/a//b.png"],
  ["https:////host/a.png", "https://host/a.png"],
  ["/a/50% off%20now.png", "/a/50%25 off%20now.png"],
])("corrects the image URL %j to %j", (url, loaded) => {
  expect(normalizeImageUrl(url)).toBe(loaded);
});

test.each(["https://host/a.png?v=2", "/site/static/a.png"])("keeps the image URL %j unchanged", (url) => {
  expect(normalizeImageUrl(url)).toBe(url);
});

test.each([
  ["a blank", "  "],
  ["a missing", undefined],
])("normalizes %s image URL to `undefined`", (_, url) => {
  expect(normalizeImageUrl(url)).toBeUndefined();
});

// A known extension counts in capitals too, so "abc.JPG" gets no ".webp". The base is left out
// once the field names a host.
test.each([
  ["abc", "https://files/i/abc.webp"],
  ["abc.JPG", "https://files/i/abc.JPG"],
  ["//host/x", "https://host/x.webp"],
  ["http://host/x.png", "http://host/x.png"],
])("resolves the image field %j to %j", (field, url) => {
  expect(resolveImageUrl("https://files/i/", field)).toBe(url);
});

test("resolves a missing image field to `undefined`", () => {
  expect(resolveImageUrl("https://files/i/", undefined)).toBeUndefined();
});
