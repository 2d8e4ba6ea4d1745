// @vitest-environment node
import sharp from "sharp";
import { expect, it } from "vitest";
import { drawingTools } from "./drawingTools.ts";
import { withSite } from "./withSite.ts";

/**
 * Shared by the tests that fetch. Their tables hold only paths, and the address is put in front
 * inside the test.
 */
const running = withSite();

/**
 * Takes format and size from the bytes themselves, so that the header and the file name can be
 * checked against them.
 */
const imageAt = async (address: string) => {
  const response = await fetch(address);
  const { format, width, height } = await sharp(await response.arrayBuffer()).metadata();
  return {
    type: response.headers.get("Content-Type"),
    format: `image/${format}`,
    size: `${width}x${height}`,
  };
};

it("sends images with the size in their name and the right content type", async () => {
  const player = await running.loggedIn();
  const pages = ["getCommonViewData", "getHomeView", "promotion", "slots/pragmatic-play"];
  const bodies = await Promise.all(pages.map((path) => player.get(path)));
  // Searches the replies as text, at any depth. The pattern also stops at a backslash, as quotes
  // of HTML within JSON are escaped.
  const addresses = JSON.stringify(bodies).match(/http[^"\\]+\/site\/static\/[^"\\]+/g) ?? [];
  // Without this the loop would pass even if no address was found.
  expect(addresses.length).toBeGreaterThan(70);
  for (const address of new Set(addresses)) {
    if (address.includes("missing")) continue;
    const { type, format, size } = await imageAt(address);
    // The address is part of both objects so that a failure names it.
    expect({ address, type, size }).toEqual({
      address,
      type: format,
      size: /\d+x\d+/.exec(address)?.[0] ?? expect.any(String),
    });
  }
});

// Sizes are held within bounds: 9999 becomes 1600 and 0 becomes 10. "constructor" is a name that a
// lookup in a plain object would find by inheritance.
it.each([
  ["limits the size in a file name", "banners/news-9999x9999.png", 200, "1600x1600"],
  ["draws images for a size of zero", "banners/news-00x00.png", 200, "10x10"],
  ["draws names without a known word", "games/i/220x220/constructor.png", 200, "220x220"],
])("%s", async (_, path, status, size) => {
  const address = `${running.address}/site/static/${path}`;
  expect((await fetch(address)).status).toBe(status);
  expect((await imageAt(address)).size).toBe(size);
});

it.each([
  ["missing on purpose", "promo/missing.png"],
  ["too long for a QR code", `ewallet_qr/${"a".repeat(3000)}.png`],
])("answers 404 for an image that is %s", async (_, path) => {
  expect((await fetch(`${running.address}/site/static/${path}`)).status).toBe(404);
});

it("finds every icon in the icon set", async () => {
  const { icons } = await drawingTools();
  // Compares names instead of a count, so a failure lists the icons without elements.
  expect([...icons].filter(([, elements]) => !elements).map(([name]) => name)).toEqual([]);
});
