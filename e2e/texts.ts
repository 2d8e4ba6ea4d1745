import guides from "../assets/locale/guides_en.json" with { type: "json" };
import guidesInIndonesian from "../assets/locale/guides_id.json" with { type: "json" };
import start from "../assets/locale/localization_en.json" with { type: "json" };
import startInIndonesian from "../assets/locale/localization_id.json" with { type: "json" };
import startInVietnamese from "../assets/locale/localization_vi.json" with { type: "json" };
import pages from "../assets/locale/pages_en.json" with { type: "json" };

/** What the player reads in English. */
export const texts = { ...start, ...pages, ...guides };

export const indonesian = { ...startInIndonesian, ...guidesInIndonesian };
export const vietnamese = startInVietnamese;

/** A text with its gaps filled, one after the other. */
export const filled = (key: keyof typeof texts, ...words: (string | number)[]) =>
  texts[key].replace(/\{\w+\}/g, () => String(words.shift()));
