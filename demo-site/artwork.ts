import { casinoMotifs } from "./casinoMotifs.ts";
import type { DrawingTools } from "./drawingTools.ts";
import { type Box, drawLettering, gold, white } from "./lettering.ts";
import { type ColourScheme, colourSchemes, getHash, type Motif } from "./motifs.ts";

export type Size = [width: number, height: number];
export type Content = { size: Size; motif: Motif; title: string };

/** Returns the SVG of an image. */
export type Draw = (tools: DrawingTools, content: Content) => string;

export const createSvg = ([width, height]: Size, elements: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${elements}</svg>`;

/** Centre and width of an icon. */
type IconPlace = { x: number; y: number; size: number };

/** Defines an icon for `drawIcon`. IDs inside the icon get a prefix, because several icons use the same IDs. */
export const defineIcon = ({ icons }: DrawingTools, id: string, icon: string) =>
  `<defs><g id="${id}">${(casinoMotifs[icon] ?? icons.get(icon) ?? "").replace(/( id="|url\(#|href="#)/g, `$1${id}-`)}</g></defs>`;

export const drawIcon = (id: string, { x, y, size }: IconPlace, angle = 0) =>
  `<use href="#${id}" transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${angle}) scale(${(size / 128).toFixed(3)}) translate(-64 -64)"/>`;

const addShadow = (size: number, colour: string, elements: string) =>
  `<filter id="shadow" x="-.2" y="-.2" width="1.4" height="1.5"><feDropShadow dx="0" dy="${size * 0.035}" stdDeviation="${size * 0.03}" flood-color="${colour}" flood-opacity=".65"/></filter><g filter="url(#shadow)">${elements}</g>`;

const drawRays = ({ x, y }: IconPlace, radius: number, turn: number) => {
  const getEdgePoint = (place: number) => {
    const angle = ((place + turn) / 28) * 2 * Math.PI;
    return `${(x + radius * Math.cos(angle)).toFixed(1)} ${(y + radius * Math.sin(angle)).toFixed(1)}`;
  };
  const places = Array.from({ length: 14 }, (_, place) => place * 2);
  return places.map((place) => `M${x} ${y}L${getEdgePoint(place)}L${getEdgePoint(place + 1)}Z`).join("");
};

/** Background with dark corners, and with rays that start behind the motif. */
const drawBackground = ([width, height]: Size, colours: ColourScheme, centre: IconPlace, seed: number) => {
  const [light, main, edge] = colourSchemes[colours];
  const radius = Math.hypot(Math.max(centre.x, width - centre.x), Math.max(centre.y, height - centre.y));
  const createGradient = (id: string, stops: string) =>
    `<radialGradient id="${id}" gradientUnits="userSpaceOnUse" cx="${centre.x}" cy="${centre.y}" r="${radius}">${stops}</radialGradient>`;
  return `${createGradient("ground", `<stop stop-color="${light}"/><stop offset=".42" stop-color="${main}"/><stop offset="1" stop-color="${edge}"/>`)}
${createGradient("rays", `<stop stop-color="#fff" stop-opacity=".5"/><stop offset=".9" stop-color="${light}" stop-opacity="0"/>`)}
<rect width="${width}" height="${height}" fill="url(#ground)"/><path d="${drawRays(centre, radius, (seed % 10) / 5)}" fill="url(#rays)"/>`;
};

const drawGlow = ({ x, y, size }: IconPlace, light: string) =>
  `<radialGradient id="glow"><stop stop-color="#fff" stop-opacity=".85"/><stop offset=".5" stop-color="${light}" stop-opacity=".5"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient>
<circle cx="${x}" cy="${y}" r="${size * 0.72}" fill="url(#glow)"/>`;

/** Centres and widths of small icons around a motif. The unit is the motif's width, the origin is its centre. */
type SmallIcons = [x: number, y: number, size: number][];

const iconsAroundTile: SmallIcons = [
  [-0.6, -0.1, 0.2],
  [0.6, 0.05, 0.24],
  [-0.52, 0.36, 0.3],
  [0.5, 0.42, 0.2],
];
const iconsAroundBanner: SmallIcons = [
  [-0.6, -0.38, 0.18],
  [-0.56, 0.4, 0.26],
  [0.66, -0.24, 0.3],
  [0.6, 0.38, 0.22],
];

const scatterIcons = (centre: IconPlace, seed: number, around: SmallIcons) =>
  around
    .map(([x, y, size], index) => {
      const place = {
        x: centre.x + x * centre.size,
        y: centre.y + y * centre.size,
        size: size * centre.size,
      };
      return drawIcon("around", place, ((seed * (index + 3)) % 70) - 35);
    })
    .join("");

const chooseLetterFill = (colours: ColourScheme) =>
  ["amber", "orange", "lime", "steel", "magenta"].includes(colours) ? white : gold;

type Layout = { centre: IconPlace; around: SmallIcons; box: Box; align?: "left" };

const drawScene = (tools: DrawingTools, content: Content, { centre, around, box, align }: Layout) => {
  const { size, title, motif } = content;
  const [icon, colours, small] = motif;
  const [light, , edge] = colourSchemes[colours];
  const seed = getHash(title);
  return createSvg(
    size,
    `${defineIcon(tools, "motif", icon)}${defineIcon(tools, "around", small)}
${drawBackground(size, colours, centre, seed)}${drawGlow(centre, light)}${scatterIcons(centre, seed, around)}
${addShadow(centre.size, edge, drawIcon("motif", centre))}
${drawLettering(tools.titleFont, title, box, { fill: chooseLetterFill(colours), outline: edge, align })}`,
  );
};

/**
 * Title on the left, motif on the right. An eighth of the height stays free at the top and at the bottom, because the
 * list of promotions crops the image.
 */
const drawBanner: Draw = (tools, content) => {
  const [width, height] = content.size;
  const size = Math.min(height * 0.74, width * 0.4);
  const centre = { x: width - Math.max(size * 0.72, width * 0.23), y: height / 2, size };
  const left = width * 0.06;
  const box = { x: left, y: height * 0.17, width: centre.x - size * 0.6 - left, height: height * 0.66 };
  return drawScene(tools, content, { centre, around: iconsAroundBanner, box, align: "left" });
};

/** Keeps the title clear of the edges, because lobbies crop up to a tenth at each side. */
const drawPortrait: Draw = (tools, content) => {
  const [width, height] = content.size;
  const centre = { x: width / 2, y: height * 0.65, size: Math.min(width * 0.74, height * 0.56) };
  const box = { x: width * 0.11, y: height * 0.115, width: width * 0.78, height: height * 0.25 };
  return drawScene(tools, content, { centre, around: iconsAroundTile, box });
};

/**
 * Keeps the title visible in all layouts of the client. Some layouts crop squares to circles or strips. Others cover
 * the lower third with a caption.
 */
const drawSquare: Draw = (tools, content) => {
  const [width, height] = content.size;
  const side = Math.min(width, height);
  const centre = { x: width / 2, y: height * 0.7, size: side * 0.54 };
  const box = { x: width / 2 - side * 0.37, y: height * 0.22, width: side * 0.74, height: side * 0.25 };
  return drawScene(tools, content, { centre, around: iconsAroundTile, box });
};

/** Draws a motif with its title. Their arrangement depends on the aspect ratio of the image. */
export const drawPoster: Draw = (tools, content) => {
  const [width, height] = content.size;
  const draw = width > height * 1.5 ? drawBanner : width < height * 0.9 ? drawPortrait : drawSquare;
  return draw(tools, content);
};

/** Leaves the middle free, because the client shows the amount there. */
export const drawJackpot: Draw = (tools, { size, motif: [icon, colours, small], title }) => {
  const [width, height] = size;
  const [, , edge] = colourSchemes[colours];
  const placeAt = (x: number): IconPlace => ({ x, y: height * 0.52, size: height * 0.8 });
  const places = [placeAt(width * 0.13), placeAt(width * 0.87)];
  const box = { x: width * 0.3, y: height * 0.04, width: width * 0.4, height: height * 0.3 };
  return createSvg(
    size,
    `${defineIcon(tools, "motif", icon)}${defineIcon(tools, "around", small)}
${drawBackground(size, colours, placeAt(width / 2), 0)}${places.map((place, index) => scatterIcons(place, index + 1, iconsAroundTile)).join("")}
${addShadow(height * 0.8, edge, places.map((place) => drawIcon("motif", place)).join(""))}
${drawLettering(tools.titleFont, title, box, { fill: gold, outline: edge })}`,
  );
};

/** A motif on a plain background, for images that the client shows too small for a title. */
export const drawBadge: Draw = (tools, { size, motif: [icon, colours] }) => {
  const [width, height] = size;
  const [light, main, edge] = colourSchemes[colours];
  const centre = { x: width / 2, y: height / 2, size: Math.min(width, height) * 0.74 };
  return createSvg(
    size,
    `${defineIcon(tools, "motif", icon)}
<radialGradient id="ground" r=".75"><stop stop-color="${light}"/><stop offset=".6" stop-color="${main}"/><stop offset="1" stop-color="${edge}"/></radialGradient>
<rect width="${width}" height="${height}" fill="url(#ground)"/>${addShadow(centre.size, edge, drawIcon("motif", centre))}`,
  );
};

/** A motif without a background, at the bottom of the image. */
export const drawSticker: Draw = (tools, { size, motif: [icon] }) => {
  const [width, height] = size;
  const iconSize = Math.min(width, height) * 0.9;
  const centre = { x: width / 2, y: height - iconSize * 0.55, size: iconSize };
  return createSvg(
    size,
    `${defineIcon(tools, "motif", icon)}${addShadow(centre.size, "#000", drawIcon("motif", centre))}`,
  );
};
