import { casinoMotifs } from "./casinoMotifs.ts";
import type { DrawingTools } from "./drawingTools.ts";
import { type Box, lettering } from "./lettering.ts";
import { type ColourScheme, colourSchemes, hashOf, type Motif } from "./motifs.ts";

export type Size = [width: number, height: number];

export const svg = ([width, height]: Size, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

/** A square that an icon fills: its centre and width. */
type Place = { x: number; y: number; size: number; turn?: number };

const iconAt = (id: string, { x, y, size, turn = 0 }: Place, more = "") =>
  `<use href="#${id}" transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${turn}) scale(${(size / 128).toFixed(3)}) translate(-64 -64)" ${more}/>`;

/** Icons share IDs of gradients, so each gets its own prefix. */
const symbol = ({ icons }: DrawingTools, id: string, icon: string) =>
  `<g id="${id}">${(casinoMotifs[icon] ?? icons.get(icon) ?? "").replace(/( id="|url\(#|href="#)/g, `$1${id}-`)}</g>`;

const rays = ({ x, y }: Place, radius: number, turn: number) => {
  const edge = (place: number) => {
    const angle = ((place + turn) / 28) * 2 * Math.PI;
    return `${(x + radius * Math.cos(angle)).toFixed(1)} ${(y + radius * Math.sin(angle)).toFixed(1)}`;
  };
  return Array.from(
    { length: 14 },
    (_, place) => `M${x} ${y}L${edge(place * 2)}L${edge(place * 2 + 1)}Z`,
  ).join("");
};

/** Light and rays from behind the motif, dark corners. */
const stage = ([width, height]: Size, colours: ColourScheme, centre: Place, seed: number) => {
  const [light, main, edge] = colourSchemes[colours];
  const radius = Math.hypot(Math.max(centre.x, width - centre.x), Math.max(centre.y, height - centre.y));
  const gradient = (id: string, size: number, stops: string) =>
    `<radialGradient id="${id}" gradientUnits="userSpaceOnUse" cx="${centre.x}" cy="${centre.y}" r="${size}">${stops}</radialGradient>`;
  return `${gradient("ground", radius, `<stop stop-color="${light}"/><stop offset=".42" stop-color="${main}"/><stop offset="1" stop-color="${edge}"/>`)}
${gradient("rays", radius * 0.9, `<stop stop-color="#fff" stop-opacity=".5"/><stop offset="1" stop-color="${light}" stop-opacity="0"/>`)}
${gradient("glow", centre.size * 0.72, `<stop stop-color="#fff" stop-opacity=".85"/><stop offset=".5" stop-color="${light}" stop-opacity=".5"/><stop offset="1" stop-color="${light}" stop-opacity="0"/>`)}
<rect width="${width}" height="${height}" fill="url(#ground)"/>
<path d="${rays(centre, radius, (seed % 10) / 5)}" fill="url(#rays)"/>
<circle cx="${centre.x}" cy="${centre.y}" r="${centre.size * 0.72}" fill="url(#glow)"/>`;
};

/** Small icons around the motif, at distances and turns that depend on the name. */
const scattered = (centre: Place, seed: number, places: [x: number, y: number, size: number][]) =>
  places
    .map(([x, y, size], place) =>
      iconAt("around", {
        x: centre.x + x * centre.size,
        y: centre.y + y * centre.size,
        size: size * centre.size,
        turn: ((seed * (place + 3)) % 70) - 35,
      }),
    )
    .join("");

const shadow = (size: number, colour: string) =>
  `<filter id="shadow" x="-.2" y="-.2" width="1.4" height="1.5"><feDropShadow dx="0" dy="${size * 0.035}" stdDeviation="${size * 0.03}" flood-color="${colour}" flood-opacity=".65"/></filter>`;

const white: [string, string] = ["#fff", "#ffeab0"];
const gold: [string, string] = ["#fff6b8", "#ffb41f"];
const warm = new Set<ColourScheme>(["amber", "orange", "lime", "steel", "magenta"]);

type Scene = { size: Size; motif: Motif; name: string; centre: Place; around: [number, number, number][] };

/** A motif on its stage, with the title over it. */
const scene = (
  tools: DrawingTools,
  { size, motif: [icon, colours, small], name, centre, around }: Scene,
  title?: { text: string; box: Box; align?: "left" },
) => {
  const seed = hashOf(name);
  const [, , edge] = colourSchemes[colours];
  return svg(
    size,
    `<defs>${symbol(tools, "motif", icon)}${symbol(tools, "around", small)}${shadow(centre.size, edge)}</defs>
${stage(size, colours, centre, seed)}
${scattered(centre, seed, around)}
<g filter="url(#shadow)">${iconAt("motif", centre)}</g>
${title ? lettering(tools.titleFont, title.text, title.box, { fill: warm.has(colours) ? white : gold, ink: edge, align: title.align }) : ""}`,
  );
};

const aroundTile: Scene["around"] = [
  [-0.6, -0.1, 0.2],
  [0.6, 0.05, 0.24],
  [-0.52, 0.36, 0.3],
  [0.5, 0.42, 0.2],
];
const aroundBanner: Scene["around"] = [
  [-0.6, -0.38, 0.18],
  [-0.56, 0.4, 0.26],
  [0.66, -0.24, 0.3],
  [0.6, 0.38, 0.22],
];

type Picture = { size: Size; motif: Motif; title: string };
export type Draw = (tools: DrawingTools, picture: Picture) => string;

/** Title on the left, motif on the right. The list of promotions crops an eighth at the top and at the bottom. */
const banner: Draw = (tools, { size, motif, title }) => {
  const [width, height] = size;
  const share = Math.min(height * 0.74, width * 0.4);
  const centre = { x: width - Math.max(share * 0.72, width * 0.23), y: height / 2, size: share };
  const left = width * 0.06;
  const box = { x: left, y: height * 0.17, width: centre.x - share * 0.6 - left, height: height * 0.66 };
  return scene(
    tools,
    { size, motif, name: title, centre, around: aroundBanner },
    { text: title, box, align: "left" },
  );
};

const upright: Draw = (tools, { size, motif, title }) => {
  const [width, height] = size;
  const centre = { x: width / 2, y: height * 0.63, size: Math.min(width * 0.78, height * 0.6) };
  const box = { x: width * 0.07, y: height * 0.05, width: width * 0.86, height: height * 0.29 };
  return scene(tools, { size, motif, name: title, centre, around: aroundTile }, { text: title, box });
};

/** Layouts crop squares to circles and strips, and put captions over the lower third. */
const square: Draw = (tools, { size, motif, title }) => {
  const [width, height] = size;
  const unit = Math.min(width, height);
  const centre = { x: width / 2, y: height * 0.7, size: unit * 0.54 };
  const box = { x: width / 2 - unit * 0.37, y: height * 0.2, width: unit * 0.74, height: unit * 0.27 };
  return scene(tools, { size, motif, name: title, centre, around: aroundTile }, { text: title, box });
};

/** A motif with its title, arranged by the shape of the picture. */
export const poster: Draw = (tools, picture) => {
  const [width, height] = picture.size;
  const draw = width > height * 1.5 ? banner : width < height * 0.9 ? upright : square;
  return draw(tools, picture);
};

/** The client writes the amount in the middle. */
export const jackpot: Draw = (tools, { size, motif, title }) => {
  const [width, height] = size;
  const [icon, colours, small] = motif;
  const share = height * 0.8;
  const [left, right] = [width * 0.13, width * 0.87].map((x) => ({ x, y: height * 0.52, size: share })) as [
    Place,
    Place,
  ];
  const box = { x: width * 0.3, y: height * 0.04, width: width * 0.4, height: height * 0.3 };
  const middle = { x: width / 2, y: height / 2, size: height };
  const [, , edge] = colourSchemes[colours];
  return svg(
    size,
    `<defs>${symbol(tools, "motif", icon)}${symbol(tools, "around", small)}${shadow(share, edge)}</defs>
${stage(size, colours, middle, 0).replace(/<circle[^>]*url\(#glow\)"\/>/, "")}
${[left, right].map((place, index) => scattered(place, index + 1, aroundTile)).join("")}
<g filter="url(#shadow)">${iconAt("motif", left)}${iconAt("motif", right)}</g>
${lettering(tools.titleFont, title, box, { fill: gold, ink: edge })}`,
  );
};

/** Too small for a title. */
export const badge: Draw = (tools, { size, motif: [icon, colours] }) => {
  const [width, height] = size;
  const centre = { x: width / 2, y: height / 2, size: Math.min(width, height) * 0.74 };
  const [light, main, edge] = colourSchemes[colours];
  return svg(
    size,
    `<defs>${symbol(tools, "motif", icon)}${shadow(centre.size, edge)}</defs>
<radialGradient id="ground" r=".75"><stop stop-color="${light}"/><stop offset=".6" stop-color="${main}"/><stop offset="1" stop-color="${edge}"/></radialGradient>
<rect width="${width}" height="${height}" fill="url(#ground)"/><g filter="url(#shadow)">${iconAt("motif", centre)}</g>`,
  );
};

/** A motif without a background. */
export const icon: Draw = (tools, { size, motif }) => {
  const [width, height] = size;
  const place = { x: width / 2, y: height * 0.48, size: Math.min(width, height) * 0.9 };
  return svg(
    size,
    `<defs>${symbol(tools, "motif", motif[0])}${shadow(place.size, "#000")}</defs><g filter="url(#shadow)">${iconAt("motif", place)}</g>`,
  );
};

/** A title without a background, readable on dark and on light themes. */
export const label: Draw = (tools, { size, title }) => {
  const [width, height] = size;
  const box = { x: width * 0.02, y: height * 0.02, width: width * 0.96, height: height * 0.94 };
  return svg(size, lettering(tools.titleFont, title, box, { fill: gold, ink: "#3a1402" }));
};

/** A small motif with the name next to it, without a background. */
export const wordmark: Draw = (tools, { size, motif, title }) => {
  const [width, height] = size;
  const place = { x: height * 0.48, y: height / 2, size: height * 0.84 };
  const box = { x: height, y: height * 0.1, width: width - height * 1.03, height: height * 0.8 };
  return svg(
    size,
    `<defs>${symbol(tools, "motif", motif[0])}</defs>${iconAt("motif", place)}${lettering(tools.titleFont, title, box, { fill: gold, ink: "#3a1402" })}`,
  );
};

export const siteLogo: Draw = (tools, picture) => label(tools, { ...picture, title: "DEMO" });

const brandColours = ["#0b5cab", "#c8102e", "#00836c", "#e8590c", "#5b2a9d", "#0a7ea4", "#14532d", "#b0125b"];

/** Emblems of banks and e-wallets, on a square of 40 units. All are invented. */
const emblems = [
  `<path d="M20 2l18 18-18 18L2 20z"/><path d="M20 12l8 8-8 8-8-8z" fill="#fff"/>`,
  `<circle cx="20" cy="20" r="18"/><path d="M6 24q14-16 28-4v6q-14-12-28 4z" fill="#fff"/>`,
  `<path d="M3 34V20l8-6v20zm12 0V11l10-7v30zm14 0V14l8 6v14z"/>`,
  `<path d="M20 2a18 18 0 0 1 18 18H20zM20 38A18 18 0 0 1 2 20h18z"/><path d="M22 38V22h16a18 18 0 0 1-16 16zM18 2v16H2A18 18 0 0 1 18 2z" opacity=".55"/>`,
  `<rect x="2" y="2" width="36" height="36" rx="10"/><path d="M12 28V12l16 16V12" fill="none" stroke="#fff" stroke-width="5" stroke-linejoin="round"/>`,
];

export const bankLogo: Draw = ({ plainFont }, { size, title: name }) => {
  const [width, height] = size;
  const title = name.length > 4 ? name : name.toUpperCase();
  const seed = hashOf(title);
  const colour = brandColours[seed % brandColours.length];
  const emblem = height * 0.6;
  const gap = height * 0.12;
  const room = width * 0.92 - emblem - gap;
  const letters = Math.min(height * 0.64, room / plainFont.getAdvanceWidth(title, 1));
  const start = (width - emblem - gap - plainFont.getAdvanceWidth(title, letters)) / 2;
  return svg(
    size,
    `<rect width="${width}" height="${height}" rx="${height * 0.14}" fill="#fff"/>
<g fill="${colour}"><g transform="translate(${start} ${(height - emblem) / 2}) scale(${emblem / 40})">${emblems[seed % emblems.length]}</g>
<path d="${plainFont.getPath(title, start + emblem + gap, height / 2 + letters * 0.35, letters).toPathData(1)}"/></g>`,
  );
};

/** Modules are whole pixels, with the border that scanners need. */
export const qrCode = ({ encode }: DrawingTools, size: Size, content: string) => {
  const { size: modules, data } = encode(content, { border: 2 });
  const module = Math.max(1, Math.floor(Math.min(...size) / modules));
  const [left, top] = size.map((length) => Math.floor((length - module * modules) / 2)) as Size;
  const dark = data.flatMap((row, y) =>
    row.flatMap((isDark, x) =>
      isDark ? [`M${left + x * module} ${top + y * module}h${module}v${module}h-${module}z`] : [],
    ),
  );
  return svg(size, `<rect width="100%" height="100%" fill="#fff"/><path d="${dark.join("")}"/>`);
};

export const paymentCode: Draw = (tools, { size, title }) =>
  qrCode(tools, size, `https://demo.example/pay?to=${encodeURIComponent(title)}`);

/** Digits that lean to one side and the other, crossed by thin lines. */
export const captchaImage = ({ titleFont }: DrawingTools, size: Size, code: string) => {
  const [width, height] = size;
  const letters = Math.min(height * 0.85, width / 3);
  const digits = [...code].map((digit, place) => {
    const x = (width * (place + 0.5)) / code.length;
    const path = titleFont.getPath(
      digit,
      -titleFont.getAdvanceWidth(digit, letters) / 2,
      letters * 0.35,
      letters,
    );
    return `<path d="${path.toPathData(1)}" transform="translate(${x} ${height / 2}) rotate(${place % 2 ? 9 : -9})"/>`;
  });
  return svg(
    size,
    `<rect width="100%" height="100%" fill="#eef3fb"/><g fill="#1f3f8f">${digits.join("")}</g>
<path d="M0 ${height * 0.3}Q${width / 2} ${height}${width} ${height * 0.4}M0 ${height * 0.8}Q${width / 2} 0 ${width} ${height * 0.7}" fill="none" stroke="#7f9bd8" stroke-width="1.5"/>`,
  );
};
