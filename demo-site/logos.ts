import { banks, eWallets } from "./accountProviders.ts";
import { createSvg, type Draw, defineIcon, drawIcon, type Size } from "./artwork.ts";
import { drawLettering, gold } from "./lettering.ts";
import { getHash } from "./motifs.ts";

/** Keeps golden letters readable on light themes. */
const outline = "#3a1402";

/** A title without a background. */
export const drawLabel: Draw = ({ titleFont }, { size, title }) => {
  const [width, height] = size;
  const box = { x: width * 0.02, y: height * 0.02, width: width * 0.96, height: height * 0.94 };
  return createSvg(size, drawLettering(titleFont, title, box, { fill: gold, outline }));
};

export const drawSiteLogo: Draw = (tools, content) => drawLabel(tools, { ...content, title: "DEMO" });

/** The logo of a game provider: a motif with the name next to it, without a background. */
export const drawProviderLogo: Draw = (tools, { size, motif: [icon], title }) => {
  const [width, height] = size;
  const place = { x: height * 0.48, y: height / 2, size: height * 0.84 };
  const box = { x: height, y: height * 0.1, width: width - height * 1.03, height: height * 0.8 };
  return createSvg(
    size,
    `${defineIcon(tools, "motif", icon)}${drawIcon("motif", place)}${drawLettering(tools.titleFont, title, box, { fill: gold, outline })}`,
  );
};

const brandColours = ["#0b5cab", "#c8102e", "#00836c", "#e8590c", "#5b2a9d", "#0a7ea4", "#14532d", "#b0125b"];

/** Invented emblems, on a square of 40 units. */
const emblems = [
  `<path d="M20 2l18 18-18 18L2 20z"/><path d="M20 12l8 8-8 8-8-8z" fill="#fff"/>`,
  `<circle cx="20" cy="20" r="18"/><path d="M6 24q14-16 28-4v6q-14-12-28 4z" fill="#fff"/>`,
  `<path d="M3 34V20l8-6v20zm12 0V11l10-7v30zm14 0V14l8 6v14z"/>`,
  `<path d="M20 2a18 18 0 0 1 18 18H20zM20 38A18 18 0 0 1 2 20h18z"/><path d="M22 38V22h16a18 18 0 0 1-16 16zM18 2v16H2A18 18 0 0 1 18 2z" opacity=".55"/>`,
  `<rect x="2" y="2" width="36" height="36" rx="10"/><path d="M20 8l3.500 8.500L32 20l-8.500 3.500L20 32l-3.500-8.500L8 20l8.500-3.500z" fill="#fff"/>`,
];

/**
 * The logo of a bank, e-wallet or payment gateway. Names of up to four characters are in capitals, names of more than
 * eight characters have one line per word.
 */
export const drawBankLogo: Draw = ({ plainFont }, { size, title }) => {
  const [width, height] = size;
  const lines = title.length > 8 ? title.split(" ") : [title.length > 4 ? title : title.toUpperCase()];
  const seed = getHash(title);
  const emblem = height * 0.6;
  const gap = height * 0.12;
  const widest = Math.max(1, ...lines.map((line) => plainFont.getAdvanceWidth(line, 1)));
  const fontSize = Math.min((height * 0.8) / (lines.length + 0.25), (width * 0.92 - emblem - gap) / widest);
  const left = (width - emblem - gap - widest * fontSize) / 2;
  const letters = lines.map((line, index) => {
    const baseline = height / 2 + (index - (lines.length - 1) / 2 + 0.35) * fontSize;
    return plainFont.getPath(line, left + emblem + gap, baseline, fontSize).toPathData(1);
  });
  return createSvg(
    size,
    `<rect width="${width}" height="${height}" rx="${height * 0.14}" fill="#fff"/>
<g fill="${brandColours[seed % brandColours.length]}"><path d="${letters.join("")}"/>
<g transform="translate(${left} ${(height - emblem) / 2}) scale(${emblem / 40})">${emblems[seed % emblems.length]}</g></g>`,
  );
};

/** The logos of all banks and e-wallets, four in a row. */
export const drawBankLogos: Draw = (tools, content) => {
  const [width, height] = content.size;
  const names = [...Object.values(banks), ...eWallets].map((provider) =>
    "bank_name" in provider ? provider.bank_name : provider.provider_name,
  );
  const [columns, gap] = [4, width * 0.02];
  const size: Size = [
    (width - gap * (columns - 1)) / columns,
    height / Math.ceil(names.length / columns) - gap,
  ];
  const logos = names.map((title, index) => {
    const [x, y] = [(index % columns) * (size[0] + gap), Math.floor(index / columns) * (size[1] + gap)];
    return `<g transform="translate(${x} ${y})">${drawBankLogo(tools, { ...content, size, title })}</g>`;
  });
  return createSvg(content.size, logos.join(""));
};
