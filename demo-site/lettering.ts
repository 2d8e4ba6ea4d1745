import type { Font } from "opentype.js";

export type Box = { x: number; y: number; width: number; height: number };

/** All ways to split words into this many lines. */
const splitIntoLines = (words: string[], lines: number): string[][] => {
  if (lines === 1) return [[words.join(" ")]];
  return words
    .slice(0, words.length - lines + 1)
    .flatMap((_, last) =>
      splitIntoLines(words.slice(last + 1), lines - 1).map((rest) => [
        words.slice(0, last + 1).join(" "),
        ...rest,
      ]),
    );
};

type Fill = [top: string, bottom: string];
export const white: Fill = ["#fff", "#ffeab0"];
export const gold: Fill = ["#fff6b8", "#ffb41f"];

/** Height of capitals, height of a line and width of the outline, relative to the font size. */
const capitals = 0.71;
const lineHeight = 0.86;
const outlineWidth = 0.17;

/** Chooses the line breaks with the largest letters. Shorter lines get larger letters, as in the logos of games. */
const arrangeLines = (font: Font, text: string, { width, height }: Box) => {
  const words = text.split(" ");
  const layouts = [1, 2, 3, 4]
    .filter((count) => count <= words.length)
    .flatMap((count) => splitIntoLines(words, count))
    // Avoids lines with only one or two letters.
    .filter((lines) => lines.length === 1 || lines.every((line) => line.length > 2))
    .map((lines) => {
      const widths = lines.map((line) => font.getAdvanceWidth(line, 1) + outlineWidth);
      const widest = Math.max(...widths);
      const scales = widths.map((lineWidth) => Math.min(1.3, widest / lineWidth));
      const total = scales.reduce((sum, scale) => sum + scale * lineHeight, outlineWidth);
      const size = Math.min(width / widest, height / total);
      return { lines, size, sizes: scales.map((scale) => scale * size) };
    });
  return layouts.reduce((best, layout) => (layout.size > best.size * 1.04 ? layout : best));
};

type LetteringStyle = { fill: Fill; outline: string; align?: "left" };

/**
 * Draws a title as SVG paths, so that its font doesn't have to be installed. The title is vertically centred in the
 * box.
 */
export const drawLettering = (
  font: Font,
  text: string,
  box: Box,
  { fill, outline, align }: LetteringStyle,
) => {
  const { lines, sizes } = arrangeLines(font, text, box);
  let bottom = box.y + (box.height - sizes.reduce((sum, size) => sum + size * lineHeight, 0)) / 2;
  const drawn = lines.map((line, index) => {
    const size = sizes[index] ?? 0;
    const free = box.width - font.getAdvanceWidth(line, size);
    const left = box.x + (align === "left" ? (size * outlineWidth) / 2 : free / 2);
    bottom += size * lineHeight;
    const baseline = bottom - (size * (lineHeight - capitals)) / 2;
    const letters = font.getPath(line, left, baseline, size).toPathData(1);
    const id = `line${index}`;
    return {
      // The copy slightly below makes the letters look three-dimensional.
      outline: `<path id="${id}" d="${letters}" stroke-width="${(size * outlineWidth).toFixed(1)}"/><use href="#${id}" y="${(size * 0.07).toFixed(1)}"/>`,
      face: `<linearGradient id="${id}-fill" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="${baseline - size * capitals}" y2="${baseline}"><stop offset=".3" stop-color="${fill[0]}"/><stop offset="1" stop-color="${fill[1]}"/></linearGradient><path d="${letters}" fill="url(#${id}-fill)"/>`,
    };
  });
  // All outlines are drawn before the letters. Otherwise, an outline would cover parts of the line above.
  return `<g fill="${outline}" stroke="${outline}" stroke-linejoin="round">${drawn.map((line) => line.outline).join("")}</g>${drawn.map(({ face }) => face).join("")}`;
};
