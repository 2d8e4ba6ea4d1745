/*
 * Draws QR codes and rows of tilted digits as SVG images. Both drawing functions get their tools
 * as the first argument and hand `createSvg` a full-size background and the shapes. The payment
 * code reuses the QR code with a link that contains the title.
 */
import { createSvg, type Draw, type Size } from "./artwork.ts";
import type { DrawingTools } from "./drawingTools.ts";

/** The width of each module is an integer number of pixels, so that scanners can read small codes, too. */
export const drawQrCode = ({ encode }: DrawingTools, size: Size, content: string) => {
  const { size: modules, data } = encode(content, { border: 2 });
  const module = Math.max(1, Math.floor(Math.min(...size) / modules));
  // Centres the code on whole pixels: 33 modules in 200 x 200 pixels become 6 pixels wide, which
  // leaves margins of 1.
  const [left, top] = size.map((length) => Math.floor((length - module * modules) / 2)) as Size;
  const dark = data.flatMap((row, y) =>
    row.flatMap((isDark, x) =>
      isDark ? `M${left + x * module} ${top + y * module}h${module}v${module}h-${module}z` : [],
    ),
  );
  return createSvg(size, `<rect width="100%" height="100%" fill="#fff"/><path d="${dark.join("")}"/>`);
};

export const drawPaymentCode: Draw = (tools, { size, title }) =>
  drawQrCode(tools, size, `https://demo.example/pay?to=${encodeURIComponent(title)}`);

/** Tilted digits from edge to edge, crossed by thin lines. */
export const drawCaptcha = ({ titleFont }: DrawingTools, size: Size, code: string) => {
  const [width, height] = size;
  const fontSize = Math.min(height * 0.85, width / 3);
  const digits = [...code].map((digit, index) => {
    // Centres the digit on the origin, because `rotate` turns it about that point before
    // `translate` moves it to its slot.
    const left = -titleFont.getAdvanceWidth(digit, fontSize) / 2;
    const path = titleFont.getPath(digit, left, fontSize * 0.35, fontSize).toPathData(1);
    const x = (width * (index + 0.5)) / code.length;
    return `<path d="${path}" transform="translate(${x} ${height / 2}) rotate(${index % 2 ? 9 : -9})"/>`;
  });
  return createSvg(
    size,
    `<rect width="100%" height="100%" fill="#eef3fb"/><g fill="#1f3f8f">${digits.join("")}</g>
<path d="M0 ${height * 0.3}Q${width / 2} ${height} ${width} ${height * 0.4}M0 ${height * 0.8}Q${width / 2} 0 ${width} ${height * 0.7}" fill="none" stroke="#7f9bd8" stroke-width="1.5"/>`,
  );
};
