/*
 * Answers addresses under `/site/static` with pictures made on request from the name in the path.
 * Backgrounds, plates of member levels and border lines are SVG built here, as they have to
 * stretch; other names go to `drawImage`. What can't be drawn ends as a 404. Packages have a route
 * of their own, which has to come first.
 */
import type { Context, Hono } from "hono";
import { html } from "hono/html";
import { drawImage } from "./drawings.ts";
import { hashOf } from "./motifs.ts";
import type { Site } from "./site.ts";

/** The whole address of a static file, for replies that name one in full. */
export const pictureAddress = (c: Context, file: string): string =>
  `${new URL(c.req.url).origin}/site/static/${file}`;

/** A line that fades at its ends. */
const rule = html`<svg xmlns="http://www.w3.org/2000/svg" width="400" height="16" viewBox="0 0 400 16">
<linearGradient id="g"><stop stop-color="#fbb24c" stop-opacity="0"/><stop offset=".5" stop-color="#fbb24c"/><stop offset="1" stop-color="#fbb24c" stop-opacity="0"/></linearGradient>
<rect y="6" width="400" height="4" fill="url(#g)"/>
</svg>`;

/** Text of these themes is dark. */
const bright = /mav-top-theme-(7|11|12)\b/;

/** Large and in one tone, as text stands on it. */
const background = (name: string) => {
  // The remainder makes degrees of the hash, so 725 would give 5. One name keeps its colour on
  // every request.
  const hue = hashOf(name) % 360;
  // Lightness at the top and the bottom, in percent. Dark text gets 94 to 84, light text 16 to 6.
  const [above, below] = bright.test(name) ? [94, 84] : [16, 6];
  return html`<svg xmlns="http://www.w3.org/2000/svg" width="1080" height="1920" viewBox="0 0 1080 1920" preserveAspectRatio="none">
<linearGradient id="g" x2="0" y2="1"><stop stop-color="hsl(${hue} 45% ${above}%)"/><stop offset="1" stop-color="hsl(${hue} 45% ${below}%)"/></linearGradient>
<rect width="1080" height="1920" fill="url(#g)"/>
<g fill="none" stroke="#fff" stroke-width="3" opacity=".07"><circle cx="900" cy="250" r="420"/><circle cx="150" cy="1000" r="560"/><circle cx="950" cy="1700" r="380"/></g>
</svg>`;
};

/**
 * The keys must equal the word after `bg_` in the file name, capitals included.
 */
const metals = new Map([
  ["Regular", "#cd7f43"],
  ["Silver", "#b4bcc6"],
  ["Gold", "#f0b429"],
  ["Platinum", "#b9e3ea"],
]);

/** Behind the name of a member level. */
const plate = (metal: string) =>
  html`<svg xmlns="http://www.w3.org/2000/svg" width="160" height="24" viewBox="0 0 160 24" preserveAspectRatio="none">
<linearGradient id="g" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="${metal}"/></linearGradient>
<rect width="160" height="24" fill="url(#g)"/>
</svg>`;

/**
 * Tested against the file name alone, so a folder with such a name doesn't count.
 */
const ground = /mav-top-theme|theme-title-bg|body-bg|game_bg/;

/** Backgrounds and lines that the client stretches. */
const stretchable = (path: string) => {
  const file = path.split("/").pop() ?? "";
  // "bg_Gold.png" gives "Gold" and its colour. "bg_Gold_2.png" gives "Gold_2", which is no metal,
  // and goes on to the tests below.
  const metal = metals.get(/^bg_(\w+)/.exec(file)?.[1] ?? "");
  if (metal) return plate(metal);
  if (ground.test(file)) return background(file.replace(/\.\w+$/, ""));
  return file.includes("-border.") ? rule : undefined;
};

export const addPictures = (app: Hono, site: Site) => {
  // Registered before the general route, which matches these paths too and would try to draw them.
  app.get("/site/static/:path{.+\\.apk}", (c) => {
    if (site.settings.apk === "missing") return c.text("Not found", 404);
    // 52 characters 4000 times make 208,000 bytes.
    return c.body("No package: it only shows that something was loaded.".repeat(4000), 200, {
      "Content-Type": "application/vnd.android.package-archive",
    });
  });

  app.get("/site/static/:path{.+}", async (c) => {
    const path = c.req.param("path");
    // Gives pages a way to name an image that fails on purpose, before anything is drawn.
    if (path.includes("missing")) return c.text("Not found", 404);
    const vector = stretchable(path);
    const cached = { "Cache-Control": "public, max-age=3600" };
    // The type is SVG even if the address ends in .png: browsers go by the header.
    if (vector) return c.body(vector.toString(), 200, { "Content-Type": "image/svg+xml", ...cached });
    // A drawing that throws is logged with its path and then counts as no image, which relies on
    // `site.log` returning nothing.
    const image = await drawImage(path).catch((error) => site.log(`${path}: ${error}`));
    if (!image) return c.text("Not found", 404);
    return c.body(new Uint8Array(image.data), 200, { "Content-Type": image.type, ...cached });
  });
};
