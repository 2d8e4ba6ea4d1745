/*
 * Runs language changes against the real translation files and compares the shared text table with
 * them. The order of the steps matters, because tables that were needed once stay needed for the
 * rest of the test.
 */
import { expect, test } from "vitest";
import indonesian from "../../../assets/locale/guides_id.json";
import thai from "../../../assets/locale/guides_th.json";
import thaiPages from "../../../assets/locale/pages_th.json";
import { chooseLanguage, loadTexts, withTexts } from "./language";
import { localised, t, useTextTable } from "./texts";

test("additional translations are loaded when a page needs them, and then with each change of the language", async () => {
  await chooseLanguage("English");
  const [key] = Object.keys(indonesian) as (keyof typeof indonesian)[];
  if (!key) throw new Error("No guides");
  expect([t(key), t("Withdraw")]).toEqual([key, "Withdraw"]);

  // All four calls start before a file has arrived. When Thai is requested last, both additional
  // tables are already marked as needed, so the Thai request includes them.
  await Promise.all([
    chooseLanguage("Indonesian"),
    withTexts("guides", Promise.resolve("page")),
    loadTexts("pages"),
    chooseLanguage("Thailand"),
  ]);
  expect(useTextTable.getState()).toMatchObject({ code: "th", guides: thai, pages: thaiPages });
  await chooseLanguage("Indonesian");
  expect(useTextTable.getState().guides).toEqual(indonesian);
  expect(t("Retry")).toBe("Coba lagi");
  // `localised` doesn't search the guides, because they contain long explanations, not messages of the back office.
  expect([localised("Retry"), localised("Approved"), localised(key)]).toEqual([
    "Coba lagi",
    "Disetujui",
    key,
  ]);
});
