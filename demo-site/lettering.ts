import type { Font } from "opentype.js";

export type Box = { x: number; y: number; width: number; height: number };

/** All ways to split words into this many lines. */
const splits = (words: string[], lines: number): string[][] => {
  if (lines === 1) return [[words.join(" ")]];
  return words
    .slice(0, words.length - lines + 1)
    .flatMap((_, last) =>
      splits(words.slice(last + 1), lines - 1).map((rest) => [words.slice(0, last + 1).join(" "), ...rest]),
    );
};

/** Height of capitals, of a line and of the outline, as parts of the font size. */
const capitals = 0.71;
const lineHeight = 0.86;
const outline = 0.17;

/** The lines that can be largest in the box. Shorter lines get larger letters, as in the logos of games. */
const arrange = (font: Font, text: string, { width, height }: Box) => {
  const words = text.split(" ");
  const layouts = [1, 2, 3, 4]
    .filter((lines) => lines <= words.length)
    .flatMap((lines) => splits(words, lines))
    .filter((lines) => lines.length === 1 || lines.every((line) => line.length > 2))
    .map((lines) => {
      const widths = lines.map((line) => font.getAdvanceWidth(line, 1) + outline);
      const widest = Math.max(...widths);
      const shares = widths.map((one) => Math.min(1.3, widest / one));
      const total = shares.reduce((sum, share) => sum + share * lineHeight, outline);
      const size = Math.min(width / widest, height / total);
      return { lines, sizes: shares.map((share) => share * size), area: size * Math.min(...shares) };
    });
  return layouts.reduce((best, layout) => (layout.area > best.area * 1.04 ? layout : best));
};

type Look = { fill: [top: string, bottom: string]; ink: string; align?: "left" | "middle" };

/** A title as SVG paths, which need no font on the machine, in the middle of the box's height. */
export const lettering = (font: Font, text: string, box: Box, { fill, ink, align = "middle" }: Look) => {
  const { lines, sizes } = arrange(font, text, box);
  const height = sizes.reduce((sum, size) => sum + size * lineHeight, 0);
  let y = box.y + (box.height - height) / 2;
  return lines
    .map((line, place) => {
      const size = sizes[place] ?? 0;
      const free = box.width - font.getAdvanceWidth(line, size);
      const x = box.x + (align === "left" ? (size * outline) / 2 : free / 2);
      y += size * lineHeight;
      const base = y - (size * (lineHeight - capitals)) / 2;
      const letters = font.getPath(line, x, base, size).toPathData(1);
      const stroke = `stroke="${ink}" stroke-linejoin="round" stroke-width="${(size * outline).toFixed(1)}"`;
      return `<linearGradient id="line${place}" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="${base - size * capitals}" y2="${base}"><stop offset=".3" stop-color="${fill[0]}"/><stop offset="1" stop-color="${fill[1]}"/></linearGradient>
<path d="${letters}" transform="translate(0 ${(size * 0.07).toFixed(1)})" fill="${ink}" ${stroke}/><path d="${letters}" fill="${ink}" ${stroke}/><path d="${letters}" fill="url(#line${place})"/>`;
    })
    .join("");
};
