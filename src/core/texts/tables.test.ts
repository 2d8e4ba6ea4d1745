import { expect, test } from "vitest";

const tables = import.meta.glob<Record<string, string>>("../../../assets/locale/*.json", {
  eager: true,
  import: "default",
});

test("every language has every text", () => {
  const keys = Object.keys(tables["../../../assets/locale/localization_en.json"] ?? {}).sort();
  expect(Object.keys(tables)).toHaveLength(6);
  for (const [file, table] of Object.entries(tables)) {
    expect(Object.keys(table).sort(), file).toEqual(keys);
    expect(
      Object.keys(table).filter((key) => !table[key]?.trim()),
      file,
    ).toEqual([]);
  }
});
