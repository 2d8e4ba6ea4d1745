import {
  badge,
  bankLogo,
  captchaImage,
  type Draw,
  icon,
  jackpot,
  label,
  paymentCode,
  poster,
  qrCode,
  type Size,
  siteLogo,
  wordmark,
} from "./artwork.ts";
import { type DrawingTools, drawingTools } from "./drawingTools.ts";
import { motifOf } from "./motifs.ts";

/** What an image shows, by its path; the first match counts. The size is for file names without one. */
const kinds: [path: RegExp, draw: Draw, size: Size][] = [
  [/_qr\/|\bqr\b/, paymentCode, [300, 300]],
  [/bank_logos\/|^bank\//, bankLogo, [200, 80]],
  [/^progressive_img\//, jackpot, [1000, 240]],
  [/_label_/, label, [200, 50]],
  [/^ImageFile\/(partners|tournament)|_level|medal_|rebate|trophy|daily win|promo_cuti/, icon, [220, 220]],
  [/game_providers_logos\//, wordmark, [252, 110]],
  [/^AvatarImages\/|corvun_imgs|_logos?\/|_logos_sm\/|game_logos\/|ppslot|150x150/, badge, [220, 220]],
  [/^ImageFile\/|logo[^/]*$/i, siteLogo, [310, 80]],
  [/banner|(^|\/)(home_info|popup|promo\w*)\//i, poster, [1000, 400]],
  // The games of a lobby stand upright.
  [/^games\/(?!i\/)/, poster, [220, 310]],
  [/^/, poster, [220, 220]],
];

const largest = 1600;

/** Spelling of names that aren't plain capitalised words. */
const spelling: Record<string, string> = { idn: "IDN", sbo: "SBO", zud: "ZUD", simpleplay: "Simple Play" };

const capitalised = (word: string) => spelling[word] ?? word.replace(/^./, (letter) => letter.toUpperCase());

/** Long names end before a "for" or "of", as there is no room for more than a few words. */
const titleOf = (words: string[]) => {
  const end = words.length > 6 ? words.findIndex((word, place) => place > 1 && /^(for|of)$/.test(word)) : -1;
  return words
    .slice(0, end < 0 ? 6 : end)
    .map(capitalised)
    .join(" ");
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
    .replace(/(\d)-$/, "$1%");
  return {
    draw,
    size: size.map((length) => Math.min(length, largest)) as Size,
    words: name.toLowerCase().match(/[a-z0-9%]+/g) ?? [],
  };
};

export type ImageFile = { type: "image/png" | "image/webp"; data: Buffer };

/** Sharp edges stay sharp in a PNG, and players save QR codes as such. */
const pngOf = async (draw: (tools: DrawingTools) => string): Promise<ImageFile> => {
  const tools = await drawingTools();
  const image = tools.sharp(Buffer.from(draw(tools)));
  return { type: "image/png", data: await image.png({ palette: true }).toBuffer() };
};

const render = async ({ draw, size, words }: Drawing): Promise<ImageFile> => {
  const picture = { size, title: titleOf(words), motif: motifOf(words) };
  if (draw === paymentCode) return pngOf((tools) => paymentCode(tools, picture));
  const tools = await drawingTools();
  const image = tools.sharp(Buffer.from(draw(tools, picture)));
  return {
    type: "image/webp",
    data: await image.webp({ quality: size[0] > 400 ? 58 : 70, alphaQuality: 60, effort: 2 }).toBuffer(),
  };
};

/** Two images are drawn at a time, because the server reads its files in the same thread pool of four. */
const lanes: Promise<unknown>[] = [Promise.resolve(), Promise.resolve()];
let turn = 0;
const inTurn = <T>(task: () => Promise<T>): Promise<T> => {
  const lane = turn++ % lanes.length;
  const result = (lanes[lane] as Promise<unknown>).then(task);
  lanes[lane] = result.catch(() => {});
  return result;
};

/** The latest images, about 10 KB each. */
const cache = new Map<string, Promise<ImageFile>>();
const mostCached = 1000;

export const drawImage = (path: string): Promise<ImageFile> => {
  const drawing = drawingOf(path);
  const key = [drawing.draw.name, drawing.size, drawing.words].join();
  const image = cache.get(key) ?? inTurn(() => render(drawing));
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

export const captchaUrl = (code: string, size: Size) =>
  dataUrl(pngOf((tools) => captchaImage(tools, size, code)));
