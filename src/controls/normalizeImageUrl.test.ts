import { expect, test } from "vitest";
import { normalizeImageUrl, resolveImageUrl } from "./normalizeImageUrl";

test.each([
  ["//host/a//b.png", "https://host/a//b.png"],
  ["https:////host/a.png", "https://host/a.png"],
  ["https://host/a.png?v=2", "https://host/a.png?v=2"],
  ["/site/static/a.png", "/site/static/a.png"],
  ["/a/50% off%20now.png", "/a/50%25 off%20now.png"],
  ["  ", undefined],
  [undefined, undefined],
])("corrects the image URL %s to %s", (address, loaded) => {
  expect(normalizeImageUrl(address)).toBe(loaded);
});

test.each([
  ["abc", "https://files/i/abc.webp"],
  ["abc.JPG", "https://files/i/abc.JPG"],
  ["//host/x", "https://host/x.webp"],
  ["http://host/x.png", "http://host/x.png"],
  [undefined, undefined],
])("resolves the image field %s to %s", (field, address) => {
  expect(resolveImageUrl("https://files/i/", field)).toBe(address);
});
