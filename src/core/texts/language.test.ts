import { expect, test } from "vitest";
import indonesian from "../../../assets/locale/guides_id.json";
import thai from "../../../assets/locale/guides_th.json";
import { chooseLanguage, withGuideTexts } from "./language";
import { localised, t, useTextTable } from "./texts";

test("guides come when a page needs them, and from then on with each language", async () => {
  await chooseLanguage("English");
  const [key] = Object.keys(indonesian) as (keyof typeof indonesian)[];
  if (!key) throw new Error("No guides");
  expect(t(key)).toBe(key);

  await Promise.all([
    chooseLanguage("Indonesian"),
    withGuideTexts(Promise.resolve("page")),
    chooseLanguage("Thailand"),
  ]);
  expect(useTextTable.getState()).toMatchObject({ code: "th", guides: thai });
  await chooseLanguage("Indonesian");
  expect(useTextTable.getState().guides).toEqual(indonesian);
  expect(t("Retry")).toBe("Coba lagi");
  // A word of the back office isn't the heading of a guide.
  expect(localised(key)).toBe(key);
});
