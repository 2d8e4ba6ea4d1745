import { expect, test } from "vitest";
import guides from "../assets/locale/guides_en.json";
import pages from "../assets/locale/pages_en.json";
import main from "./main.ts?raw";
import { importsIn, placeOf, sources } from "./testing/sources";

/** What can run before the texts of all pages are there: everything but what `screenOf` loads. */
const codeOfStart = () => {
  const files = new Map([["./main.ts", main]]);
  for (const [file, source] of files) {
    const needed = source
      .replace(/^import type [^;]+;/gm, "")
      .replace(/\bscreenOf\(\s*\(\) =>.*?import\(/gs, "");
    for (const path of importsIn(needed)) {
      const place = `./${placeOf(file, path).join("/")}`;
      for (const name of [place, `${place}.ts`, `${place}.tsx`])
        if (sources[name] !== undefined) files.set(name, sources[name]);
    }
  }
  return files;
};

/** A text goes by its key in quotes, or as a name in a list of things. */
const textsIn = (source: string, keys: string[]) => {
  const names = new Set([...source.matchAll(/(?:^|\{) *(\w+):/gm)].map(([, name]) => name));
  return keys.filter((key) => names.has(key) || source.includes(JSON.stringify(key)));
};

test("the start has all its texts: what it uses stands in localization_….json, not in a later table", () => {
  const files = codeOfStart();
  expect([...files.keys()]).toEqual(
    expect.arrayContaining(["./features/home/homeSections.tsx", "./games/openGame.tsx"]),
  );
  expect([...files.keys()]).not.toContain("./features/wallet/DepositScreen.tsx");
  const missing = [...files].flatMap(([file, source]) =>
    [
      ...textsIn(source, Object.keys(pages)),
      // Their keys are everyday words too.
      ...Object.keys(guides).filter((key) => source.includes(`t("${key}"`)),
    ].map((key) => `${file}: ${key}`),
  );
  expect(missing).toEqual([]);
});
