/*
 * Merges the translation files into one object per language, so that tests can look up texts by
 * key and fill in placeholders. On duplicate keys, the file spread last wins. With "IDR 250,000",
 * "Successfully deposit {amount}" becomes "Successfully deposit IDR 250,000"; a missing value
 * becomes "undefined".
 */
import guides from "../assets/locale/guides_en.json" with { type: "json" };
import guidesInIndonesian from "../assets/locale/guides_id.json" with { type: "json" };
import start from "../assets/locale/localization_en.json" with { type: "json" };
import startInIndonesian from "../assets/locale/localization_id.json" with { type: "json" };
import startInVietnamese from "../assets/locale/localization_vi.json" with { type: "json" };
import pages from "../assets/locale/pages_en.json" with { type: "json" };

/** All English translations. */
export const texts = { ...start, ...pages, ...guides };

export const indonesian = { ...startInIndonesian, ...guidesInIndonesian };
export const vietnamese = startInVietnamese;

/** Replaces the placeholders of a translation with these values, in their order. */
export const fillText = (key: keyof typeof texts, ...values: (string | number)[]) =>
  texts[key].replace(/\{\w+\}/g, () => String(values.shift()));
