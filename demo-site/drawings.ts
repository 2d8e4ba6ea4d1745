import { type Draw, drawBadge, drawJackpot, drawPoster, drawSticker, type Size } from "./artwork.ts";
import { drawCaptcha, drawPaymentCode, drawQrCode } from "./codes.ts";
import { type DrawingTools, getDrawingTools } from "./drawingTools.ts";
import { drawBankLogo, drawBankLogos, drawLabel, drawProviderLogo, drawSiteLogo } from "./logos.ts";
import { findMotif } from "./motifs.ts";

/**
 * Drawing functions by image path. The first match counts. The size is used if the file name doesn't contain a size.
 */
const imageKinds: [path: RegExp, draw: Draw, size: Size][] = [
  [/_qr\/|\bqr\b/, drawPaymentCode, [300, 300]],
  [/bank_logos\/bank_col/, drawBankLogos, [720, 160]],
  [/bank_logos\/|^bank\//, drawBankLogo, [200, 80]],
  [/^progressive_img\//, drawJackpot, [1000, 240]],
  [/medal_/, drawSticker, [200, 300]],
  [/_label_/, drawLabel, [200, 50]],
  [
    /^ImageFile\/(partners|tournament)|_level|rebate|trophy|daily win|promo_cuti|guide_imgs|^reels\//,
    drawSticker,
    [220, 220],
  ],
  [/game_providers_logos\//, drawProviderLogo, [252, 110]],
  [
    /^AvatarImages\/|corvun_imgs|_logos?\/|_logos_sm\/|game_logos\/|ppslot|150x150|PHOTO/,
    drawBadge,
    [220, 220],
  ],
  [/^ImageFile\/|logo[^/]*$/i, drawSiteLogo, [310, 80]],
  [/banner|(^|\/)(home_info|popup|promo\w*)\//i, drawPoster, [1000, 400]],
  // Lobbies show games in portrait format.
  [/^games\/(?!i\/)/, drawPoster, [220, 310]],
  [/^/, drawPoster, [220, 220]],
];

/** Limits for width and height, in pixels. */
const [smallest, largest] = [10, 1600];

/** Words with a special spelling in titles. */
const spelling = new Map([
  ["idn", "IDN"],
  ["sbo", "SBO"],
  ["simpleplay", "Simple Play"],
  ["zud", "ZUD"],
]);

/** Titles that replace unclear file names. */
const titles = new Map([["asf mobile", "Invite Friends"]]);

/** Shortens names of more than six words. Cuts them before "for" or "of" if possible, otherwise after six words. */
const createTitle = (words: string[]) => {
  const end = words.length > 6 ? words.findIndex((word, index) => index > 1 && /^(for|of)$/.test(word)) : -1;
  const title = words.slice(0, end < 0 ? 6 : end);
  return (
    titles.get(title.join(" ")) ??
    title.map((word) => spelling.get(word) ?? word.replace(/^./, (first) => first.toUpperCase())).join(" ")
  );
};

type Drawing = { draw: Draw; size: Size; words: string[] };

const parseImagePath = (path: string): Drawing => {
  const file = path.split("/").pop() ?? "";
  const [, draw, defaultSize] = imageKinds.find(([pattern]) =>
    pattern.test(path),
  ) as (typeof imageKinds)[number];
  const sizeInName = /(\d{2,4})x(\d{2,4})/i.exec(file);
  const size = sizeInName ? [Number(sizeInName[1]), Number(sizeInName[2])] : defaultSize;
  const name = file
    .replace(/\.\w+$/, "")
    .replace(/[-_ ]?\d+x\d+/i, "")
    .replace(/[-_](icon|col|b|label)$/, "")
    // File names contain a hyphen instead of a percent sign: "100--welcome-bonus".
    .replace(/(\d)-(?=-|$)/, "$1% ");
  return {
    draw,
    size: size.map((length) => Math.min(Math.max(length, smallest), largest)) as Size,
    words: name.toLowerCase().match(/[a-z0-9%]+/g) ?? [],
  };
};

export type ImageFile = { type: "image/png" | "image/webp"; data: Buffer };

/** Renders codes and captchas as PNG, which keeps their edges sharp. */
const renderPng = async (draw: (tools: DrawingTools) => string): Promise<ImageFile> => {
  const tools = await getDrawingTools();
  const image = tools.sharp(Buffer.from(draw(tools)));
  return { type: "image/png", data: await image.png({ palette: true }).toBuffer() };
};

const renderImage = async ({ draw, size, words }: Drawing): Promise<ImageFile> => {
  const content = { size, title: createTitle(words), motif: findMotif(words) };
  if (draw === drawPaymentCode) return renderPng((tools) => drawPaymentCode(tools, content));
  const tools = await getDrawingTools();
  const image = tools.sharp(Buffer.from(draw(tools, content)));
  // Large images have a lower quality. Phones scale them down, so the artefacts of the compression are hardly visible.
  const options = { quality: size[0] > 400 ? 58 : 70, alphaQuality: 60, effort: 2 };
  return { type: "image/webp", data: await image.webp(options).toBuffer() };
};

/**
 * Renders at most two images at a time. Node renders images and reads files with the same four threads, so two threads
 * stay free for files.
 */
const queues: Promise<unknown>[] = [Promise.resolve(), Promise.resolve()];
let renderCount = 0;
const queueRendering = (drawing: Drawing): Promise<ImageFile> => {
  const place = renderCount++ % queues.length;
  const image = (queues[place] as Promise<unknown>).then(() => renderImage(drawing));
  queues[place] = image.catch(() => {});
  return image;
};

/** The most recently requested images, with about 10 KB each. */
const cache = new Map<string, Promise<ImageFile>>();
const maxCached = 1000;

export const getImage = (path: string): Promise<ImageFile> => {
  const drawing = parseImagePath(path);
  const key = [drawing.draw.name, drawing.size, drawing.words].join();
  const image = cache.get(key) ?? queueRendering(drawing);
  // Moves the image to the end, so that the first entry is always the least recently requested image.
  cache.delete(key);
  cache.set(key, image);
  if (cache.size > maxCached) cache.delete(cache.keys().next().value as string);
  return image;
};

const toDataUrl = async (image: Promise<ImageFile>) => {
  const { type, data } = await image;
  return `data:${type};base64,${data.toString("base64")}`;
};

export const createQrCodeUrl = (content: string) =>
  toDataUrl(renderPng((tools) => drawQrCode(tools, [220, 220], content)));

export const createCaptchaUrl = (code: string, size: Size) =>
  toDataUrl(renderPng((tools) => drawCaptcha(tools, size, code)));
