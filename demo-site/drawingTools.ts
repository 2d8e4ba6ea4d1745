/*
 * Loads the libraries, fonts and icons for drawing, and shares them between all callers. The first
 * call of `getDrawingTools` starts the loading, and later calls receive the same promise.
 */
import { readFile } from "node:fs/promises";
import { createRequire } from "node:module";
import type { Font } from "opentype.js";
import type { Sharp } from "sharp";
import type { QrCodeGenerateOptions } from "uqr";
import { iconNames } from "./motifs.ts";

export type DrawingTools = {
  titleFont: Font;
  plainFont: Font;
  /** SVG elements of each icon, on a square of 128 units. */
  icons: Map<string, string>;
  sharp: (svg: Buffer) => Sharp;
  encode: (text: string, options: QrCodeGenerateOptions) => { size: number; data: boolean[][] };
};

const loadTools = async (): Promise<DrawingTools> => {
  // Finds the files through their packages, so the working directory of the server doesn't matter.
  const { resolve } = createRequire(import.meta.url);
  const [{ default: sharp }, { default: opentype }, { encode }, titleFont, plainFont, iconSet] =
    await Promise.all([
      import("sharp"),
      import("opentype.js"),
      import("uqr"),
      readFile(resolve("@fontsource/lilita-one/files/lilita-one-latin-400-normal.woff")),
      readFile(resolve("@fontsource/pt-sans/files/pt-sans-latin-700-normal.woff")),
      readFile(resolve("@iconify-json/noto/icons.json"), "utf8"),
    ]);
  const { icons } = JSON.parse(iconSet) as { icons: Record<string, { body: string } | undefined> };
  // A Buffer can be a view into a larger, shared ArrayBuffer. Copying it into a new `Uint8Array`
  // gives a buffer that contains just the font.
  return {
    titleFont: opentype.parse(new Uint8Array(titleFont).buffer),
    plainFont: opentype.parse(new Uint8Array(plainFont).buffer),
    icons: new Map(iconNames.map((name) => [name, icons[name]?.body ?? ""])),
    sharp,
    encode,
  };
};

/**
 * Keeps the promise instead of the result, so calls during the loading don't start it again.
 */
let tools: Promise<DrawingTools> | undefined;

/** Loads the libraries on the first call, because they would delay the start of the server. */
export const getDrawingTools = () => {
  tools ??= loadTools();
  return tools;
};
