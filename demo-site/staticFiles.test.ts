// @vitest-environment node
import sharp from "sharp";
import { expect, it } from "vitest";
import { getDrawingTools } from "./drawingTools.ts";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();

const readImage = async (url: string) => {
  const response = await fetch(url);
  const { format, width, height } = await sharp(await response.arrayBuffer()).metadata();
  return {
    type: response.headers.get("Content-Type"),
    format: `image/${format}`,
    size: `${width}x${height}`,
  };
};

it("images have the content type of their format, and the size that their file name contains", async () => {
  const player = await server.logIn();
  const pages = ["getCommonViewData", "getHomeView", "promotion", "slots/pragmatic-play"];
  const bodies = await Promise.all(pages.map((path) => player.get(path)));
  const urls = JSON.stringify(bodies).match(/http[^"\\]+\/site\/static\/[^"\\]+/g) ?? [];
  expect(urls.length).toBeGreaterThan(70);
  for (const url of new Set(urls)) {
    const { type, format, size } = await readImage(url);
    expect({ url, type, size }).toEqual({
      url,
      type: format,
      size: /\d+x\d+/.exec(url)?.[0] ?? expect.any(String),
    });
  }
});

it.each([
  ["banners/news-9999x9999.png", "1600x1600", "the maximum size"],
  ["banners/news-00x00.png", "10x10", "the minimum size"],
  ["games/i/220x220/constructor.png", "220x220", "although its name contains no known word"],
])("the image %s is drawn with %s pixels, %s", async (path, size) => {
  const url = `${server.origin}/site/static/${path}`;
  expect((await fetch(url)).status).toBe(200);
  expect((await readImage(url)).size).toBe(size);
});

it("responds with status 404 for the QR code of a text that is too long", async () => {
  expect((await fetch(`${server.origin}/site/static/ewallet_qr/${"a".repeat(3000)}.png`)).status).toBe(404);
});

it("every icon that the demo site uses is in the icon set", async () => {
  const { icons } = await getDrawingTools();
  expect([...icons].filter(([, elements]) => !elements).map(([name]) => name)).toEqual([]);
});
