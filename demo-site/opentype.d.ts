/**
 * Types the parts of `opentype.js` that parse a font, measure text and return its outline as path
 * data.
 */
declare module "opentype.js" {
  export type Font = {
    getAdvanceWidth: (text: string, size: number) => number;
    getPath: (
      text: string,
      x: number,
      y: number,
      size: number,
    ) => { toPathData: (decimals: number) => string };
  };
  const opentype: { parse: (file: ArrayBuffer) => Font };
  export default opentype;
}
