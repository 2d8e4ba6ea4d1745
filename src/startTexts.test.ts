import { expect, test } from "vitest";
import guides from "../assets/locale/guides_en.json";
import pages from "../assets/locale/pages_en.json";
import main from "./main.ts?raw";
import { findImports, pathSegments, sources } from "./testing/sources";

/** All files that can run before the translations of all pages have loaded: everything except what `screenOf` loads. */
const findStartupFiles = () => {
  const files = new Map([["./main.ts", main]]);
  for (const [file, source] of files) {
    const withoutLazyImports = source
      .replace(/^import type [^;]+;/gm, "")
      .replace(/\bscreenOf\(\s*\(\) =>.*?import\(/gs, "");
    for (const path of findImports(withoutLazyImports)) {
      const resolved = `./${pathSegments(file, path).join("/")}`;
      for (const name of [resolved, `${resolved}.ts`, `${resolved}.tsx`])
        if (sources[name] !== undefined) files.set(name, sources[name]);
    }
  }
  return files;
};

/** Finds keys that are used in quotes or as the name of a property. */
const findUsedKeys = (source: string, keys: string[]) => {
  const names = new Set([...source.matchAll(/(?:^|\{) *(\w+):/gm)].map(([, name]) => name));
  return keys.filter((key) => names.has(key) || source.includes(JSON.stringify(key)));
};

test("code that runs at startup only uses translations from localization_….json, because the other tables load later", () => {
  const files = findStartupFiles();
  expect([...files.keys()]).toEqual(
    expect.arrayContaining(["./features/home/homeSections.tsx", "./games/openGame.tsx"]),
  );
  expect([...files.keys()]).not.toContain("./features/wallet/DepositScreen.tsx");
  const missing = [...files].flatMap(([file, source]) =>
    [
      ...findUsedKeys(source, Object.keys(pages)),
      // These keys are everyday words, so only calls of `t` count.
      ...Object.keys(guides).filter((key) => source.includes(`t("${key}"`)),
    ].map((key) => `${file}: ${key}`),
  );
  expect(missing).toEqual([]);
});
