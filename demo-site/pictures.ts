import type { Context, Hono } from "hono";
import { html } from "hono/html";
import { numberOf, paint } from "./paint.ts";
import type { Site } from "./site.ts";

/** The whole address of a static file, for replies that name one in full. */
export const pictureAddress = (c: Context, file: string): string =>
  `${new URL(c.req.url).origin}/site/static/${file}`;

/** `middle` is where its name stands, from top (0) to bottom (1). */
const drawing = (name: string, width: number, height: number, middle = 0.5) => {
  const hue = numberOf(name) % 360;
  return html`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<linearGradient id="g" x2="1" y2="1"><stop stop-color="hsl(${hue} 60% 38%)"/><stop offset="1" stop-color="hsl(${hue + 50} 60% 22%)"/></linearGradient>
<rect width="100%" height="100%" fill="url(#g)"/>
<circle cx="85%" cy="20%" r="${height / 2}" fill="#fff" opacity=".08"/>
<text x="50%" y="${middle * 100}%" fill="#fff" font-family="sans-serif" font-weight="700" font-size="${Math.min((height * middle * 2) / 3, (width * 1.5) / Math.max(8, name.length))}" text-anchor="middle" dominant-baseline="central">${name}</text>
</svg>`;
};

/** Letters without a ground, since it stands on the site's own colours. */
const lettering = (
  name: string,
  width: number,
  height: number,
) => html`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<text x="50%" y="50%" fill="hsl(${numberOf(name) % 360} 75% 58%)" font-family="sans-serif" font-weight="800" font-size="${Math.min(height * 0.7, (width * 1.5) / Math.max(4, name.length))}" text-anchor="middle" dominant-baseline="central">${name}</text>
</svg>`;

/** A line that fades at its ends. */
const rule = html`<svg xmlns="http://www.w3.org/2000/svg" width="400" height="16" viewBox="0 0 400 16">
<linearGradient id="g"><stop stop-color="#fbb24c" stop-opacity="0"/><stop offset=".5" stop-color="#fbb24c"/><stop offset="1" stop-color="#fbb24c" stop-opacity="0"/></linearGradient>
<rect y="6" width="400" height="4" fill="url(#g)"/>
</svg>`;

/** Text of these themes is dark. */
const bright = /mav-top-theme-(7|11|12)\b/;

/** Large and in one tone, as text stands on it. */
const background = (name: string) => {
  const hue = numberOf(name) % 360;
  const [above, below] = bright.test(name) ? [94, 84] : [16, 6];
  return html`<svg xmlns="http://www.w3.org/2000/svg" width="1080" height="1920" viewBox="0 0 1080 1920" preserveAspectRatio="none">
<linearGradient id="g" x2="0" y2="1"><stop stop-color="hsl(${hue} 45% ${above}%)"/><stop offset="1" stop-color="hsl(${hue} 45% ${below}%)"/></linearGradient>
<rect width="1080" height="1920" fill="url(#g)"/>
<g fill="none" stroke="#fff" stroke-width="3" opacity=".07"><circle cx="900" cy="250" r="420"/><circle cx="150" cy="1000" r="560"/><circle cx="950" cy="1700" r="380"/></g>
</svg>`;
};

const metals: Record<string, string> = {
  Regular: "#cd7f43",
  Silver: "#b4bcc6",
  Gold: "#f0b429",
  Platinum: "#b9e3ea",
};

/** Behind the name of a member level. */
const plate = (metal: string) =>
  html`<svg xmlns="http://www.w3.org/2000/svg" width="160" height="24" viewBox="0 0 160 24" preserveAspectRatio="none">
<linearGradient id="g" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="${metal}"/></linearGradient>
<rect width="160" height="24" fill="url(#g)"/>
</svg>`;

const wide = /banner|(^|\/)(home_info|progressive_img|popup|promo\w*)\//i;
const logo = /^ImageFile\/|logo[^/]*$/i;
const ground = /mav-top-theme|theme-title-bg|body-bg|game_bg/;

/** Draws whatever picture is asked for, with its name on it; a size in the name, like 600x300, is kept to. */
const draw = (path: string): string | Promise<string> | Buffer => {
  const file = path.split("/").pop() ?? "";
  const name = file.replace(/\.\w+$/, "").replace(/[-_ ]*\d+x\d+/i, "");
  const size = /(\d{2,4})x(\d{2,4})/i.exec(file);
  if (ground.test(file)) return background(name).toString();
  const metal = metals[name.replace("bg_", "")];
  if (metal && name.startsWith("bg_")) return plate(metal).toString();
  if (file.includes("-border.")) return rule.toString();
  if (path.includes("/bank_logos/")) return lettering(name.replace("_col", ""), 200, 80).toString();
  const [width, height] = size ? [Number(size[1]), Number(size[2])] : [0, 0];
  if (logo.test(path))
    return lettering(name.replace(/[-_ ]*logo[-_ ]*/i, " ").trim(), width || 310, height || 80).toString();
  // The amount stands in the middle of this one.
  if (size) return drawing(name, width, height, path.startsWith("progressive_img/") ? 0.2 : 0.5).toString();
  if (wide.test(path)) return drawing(name, 1000, 400).toString();
  // The games of a lobby stand upright.
  return /^games\/(?!i\/)/.test(path) ? paint(name, 220, 310) : paint(name);
};

export const addPictures = (app: Hono, site: Site) => {
  app.get("/site/static/:path{.+\\.apk}", (c) => {
    if (site.settings.apk === "missing") return c.text("Not found", 404);
    return c.body("No package: it only shows that something was loaded.".repeat(4000), 200, {
      "Content-Type": "application/vnd.android.package-archive",
    });
  });

  app.get("/site/static/:path{.+}", (c) => {
    const path = c.req.param("path");
    if (path.includes("missing")) return c.text("Not found", 404);
    c.header("Cache-Control", "public, max-age=3600");
    const picture = draw(path);
    if (typeof picture === "string") return c.body(picture, 200, { "Content-Type": "image/svg+xml" });
    return c.body(new Uint8Array(picture as Buffer), 200, { "Content-Type": "image/png" });
  });
};
