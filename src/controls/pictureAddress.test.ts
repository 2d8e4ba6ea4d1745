/*
 * Checks how raw picture addresses and picture fields become loadable URLs, with blank or missing
 * input giving `undefined`.
 */
import { expect, test } from "vitest";
import { pictureAddress, resolveAbsoluteUrl } from "./pictureAddress";

// In "50% off%20now", " o" isn't a hex pair, so that "%" becomes "%25", while "%20" stays.
test.each([
  ["//host/a//b.png", "https://host/a//b.png"],
  ["https:////host/a.png", "https://host/a.png"],
  ["https://host/a.png?v=2", "https://host/a.png?v=2"],
  ["/site/static/a.png", "/site/static/a.png"],
  ["/a/50% off%20now.png", "/a/50%25 off%20now.png"],
  ["  ", undefined],
  [undefined, undefined],
])("the picture at %s is loaded from %s", (address, loaded) => {
  expect(pictureAddress(address)).toBe(loaded);
});

// The extension check ignores case, so "abc.JPG" gets no ".webp".
test.each([
  ["abc", "https://files/i/abc.webp"],
  ["abc.JPG", "https://files/i/abc.JPG"],
  ["//host/x", "https://host/x.webp"],
  ["http://host/x.png", "http://host/x.png"],
  [undefined, undefined],
])("the picture field %s means %s", (field, address) => {
  expect(resolveAbsoluteUrl("https://files/i/", field)).toBe(address);
});
