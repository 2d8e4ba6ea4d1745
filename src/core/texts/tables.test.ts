/*
 * Compares the translation files with each other, so that a missing key, an empty text or a lost
 * placeholder is found before a player sees it. English is the reference for the other languages.
 */
import { expect, test } from "vitest";
import { languages } from "./languages";

const tables = import.meta.glob<Record<string, string>>("../../../assets/locale/*.json", {
  eager: true,
  import: "default",
});

/** Returns the placeholders of a translation: "{name}" and "AppName". */
const readPlaceholders = (text = "") => [...new Set(text.match(/\{\w+\}|AppName/g))].sort().join();

const kinds = ["localization", "pages", "guides"];

test.each(kinds)('all languages have the same keys and placeholders in the table "%s"', (kind) => {
  const english = tables[`../../../assets/locale/${kind}_en.json`] ?? {};
  const translations = Object.entries(tables).filter(([file]) => file.includes(kind));
  // Codes are counted once, because several languages can share a file: "Mandarin" and "China"
  // both use "zh".
  expect(translations).toHaveLength(new Set(Object.values(languages).map(({ code }) => code)).size);
  for (const [file, table] of translations) {
    expect(Object.keys(table).sort(), file).toEqual(Object.keys(english).sort());
    // Placeholders are compared as a sorted set, so a translation may reorder or repeat them.
    const faulty = Object.keys(table).filter(
      (key) => !table[key]?.trim() || readPlaceholders(table[key]) !== readPlaceholders(english[key]),
    );
    expect(faulty, file).toEqual([]);
  }
});

test("no key is in two tables, because only the first translation would be used", () => {
  // The English tables suffice, because the test above holds the other languages to the same keys.
  const keys = kinds.flatMap((kind) => Object.keys(tables[`../../../assets/locale/${kind}_en.json`] ?? {}));
  expect(keys.filter((key, i) => keys.indexOf(key) !== i)).toEqual([]);
});
