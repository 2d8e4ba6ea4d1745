import { badge, type Draw, jackpot, poster, type Size, sticker } from "./artwork.ts";
import { captcha, paymentCode, qrCode } from "./codes.ts";
import { type DrawingTools, drawingTools } from "./drawingTools.ts";
import { bankLogo, bankStrip, label, providerLogo, siteLogo } from "./logos.ts";
import { motifOf } from "./motifs.ts";

/** How an image is drawn, by its path; the first match counts. The size is for file names without one. */
const kinds: [path: RegExp, draw: Draw, size: Size][] = [
  [/_qr\/|\bqr\b/, paymentCode, [300, 300]],
  [/bank_logos\/bank_col/, bankStrip, [720, 160]],
  [/bank_logos\/|^bank\//, bankLogo, [200, 80]],
  [/^progressive_img\//, jackpot, [1000, 240]],
  [/medal_/, sticker, [200, 300]],
  [/_label_/, label, [200, 50]],
  [
    /^ImageFile\/(partners|tournament)|_level|rebate|trophy|daily win|promo_cuti|guide_imgs/,
    sticker,
    [220, 220],
  ],
  [/game_providers_logos\//, providerLogo, [252, 110]],
  [/^AvatarImages\/|corvun_imgs|_logos?\/|_logos_sm\/|game_logos\/|ppslot|150x150|PHOTO/, badge, [220, 220]],
  [/^ImageFile\/|logo[^/]*$/i, siteLogo, [310, 80]],
  [/banner|(^|\/)(home_info|popup|promo\w*)\//i, poster, [1000, 400]],
  // The games of a lobby stand upright.
  [/^games\/(?!i\/)/, poster, [220, 310]],
  [/^/, poster, [220, 220]],
];

/** Limits for width and height, in pixels. */
const [smallest, largest] = [10, 1600];

/** Words that aren't just capitalised in a title. */
const spelling = new Map([
  ["idn", "IDN"],
  ["sbo", "SBO"],
  ["simpleplay", "Simple Play"],
  ["zud", "ZUD"],
]);

/** Titles for file names that say nothing to players. */
const titles = new Map([["asf mobile", "Invite Friends"]]);

/** There is room for six words. Longer names end before a "for" or "of" if possible. */
const titleOf = (words: string[]) => {
  const end = words.length > 6 ? words.findIndex((word, index) => index > 1 && /^(for|of)$/.test(word)) : -1;
  const title = words.slice(0, end < 0 ? 6 : end);
  return (
    titles.get(title.join(" ")) ??
    title.map((word) => spelling.get(word) ?? word.replace(/^./, (first) => first.toUpperCase())).join(" ")
  );
};

type Drawing = { draw: Draw; size: Size; words: string[] };

const drawingOf = (path: string): Drawing => {
  const file = path.split("/").pop() ?? "";
  const [, draw, usual] = kinds.find(([pattern]) => pattern.test(path)) as (typeof kinds)[number];
  const named = /(\d{2,4})x(\d{2,4})/i.exec(file);
  const size = named ? [Number(named[1]), Number(named[2])] : usual;
  const name = file
    .replace(/\.\w+$/, "")
    .replace(/[-_ ]?\d+x\d+/i, "")
    .replace(/[-_](icon|col|b|label)$/, "")
    // The site's file names have no percent signs.
    .replace(/(\d)-(?=-|$)/, "$1% ");
  return {
    draw,
    size: size.map((length) => Math.min(Math.max(length, smallest), largest)) as Size,
    words: name.toLowerCase().match(/[a-z0-9%]+/g) ?? [],
  };
};

export type ImageFile = { type: "image/png" | "image/webp"; data: Buffer };

/** For codes, because a PNG keeps their edges sharp. */
const pngOf = async (draw: (tools: DrawingTools) => string): Promise<ImageFile> => {
  const tools = await drawingTools();
  const image = tools.sharp(Buffer.from(draw(tools)));
  return { type: "image/png", data: await image.png({ palette: true }).toBuffer() };
};

const render = async ({ draw, size, words }: Drawing): Promise<ImageFile> => {
  const content = { size, title: titleOf(words), motif: motifOf(words) };
  if (draw === paymentCode) return pngOf((tools) => paymentCode(tools, content));
  const tools = await drawingTools();
  const image = tools.sharp(Buffer.from(draw(tools, content)));
  // Phones scale large images down, which hides their artefacts.
  const options = { quality: size[0] > 400 ? 58 : 70, alphaQuality: 60, effort: 2 };
  return { type: "image/webp", data: await image.webp(options).toBuffer() };
};

/** Renders at most two images at a time, because Node reads files in the same pool of four threads. */
const queues: Promise<unknown>[] = [Promise.resolve(), Promise.resolve()];
let rendered = 0;
const queue = (drawing: Drawing): Promise<ImageFile> => {
  const place = rendered++ % queues.length;
  const image = (queues[place] as Promise<unknown>).then(() => render(drawing));
  queues[place] = image.catch(() => {});
  return image;
};

/** The images requested last, with some 10 KB each. */
const cache = new Map<string, Promise<ImageFile>>();
const mostCached = 1000;

export const drawImage = (path: string): Promise<ImageFile> => {
  const drawing = drawingOf(path);
  const key = [drawing.draw.name, drawing.size, drawing.words].join();
  const image = cache.get(key) ?? queue(drawing);
  // The oldest entry is the first one.
  cache.delete(key);
  cache.set(key, image);
  if (cache.size > mostCached) cache.delete(cache.keys().next().value as string);
  return image;
};

const dataUrl = async (image: Promise<ImageFile>) => {
  const { type, data } = await image;
  return `data:${type};base64,${data.toString("base64")}`;
};

export const qrCodeUrl = (content: string) => dataUrl(pngOf((tools) => qrCode(tools, [220, 220], content)));

export const captchaUrl = (code: string, size: Size) => dataUrl(pngOf((tools) => captcha(tools, size, code)));
