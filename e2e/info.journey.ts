import { expect, test } from "vitest";
import indonesian from "../assets/locale/localization_id.json" with { type: "json" };
import { openSite } from "./browser.ts";
import { texts as english } from "./texts.ts";

test("from a question of the home page to the banks, and to the rules of roulette in another language", async () => {
  const { page, back, faults } = await openSite();
  await page.getByRole("button", { name: `${english["View More"]}: ${english.info3}` }).tap();
  const question = page.getByRole("button", { name: english.info3 });
  await page.getByText("Choose the account that should receive the money.").waitFor();
  expect(await question.getAttribute("aria-expanded")).toBe("true");

  const topic = page.getByRole("combobox", { name: "FAQ" });
  const choose = async (name: string) => {
    await topic.tap();
    await page.getByRole("option", { name, exact: true }).tap();
  };
  await choose("Deposits");
  await page.getByRole("button", { name: english.info2 }).tap();
  await page.getByRole("button", { name: "Banking" }).tap();
  const bank = page.getByRole("row", { name: /Bank Central Asia/ });
  await expect.poll(() => bank.textContent()).toContain("50,00025,000,000");

  await page.getByRole("tab", { name: "How to Play" }).tap();
  await page.getByRole("combobox", { name: "How to Play" }).tap();
  await page.getByRole("option", { name: "Live Casino" }).tap();
  await page.getByRole("button", { name: "How do I play baccarat?" }).tap();
  await page.getByRole("rowheader", { name: "8 – 9" }).first().waitFor();
  const roulette = page.getByRole("button", { name: "How do I play roulette?" });
  await roulette.tap();
  await page.getByRole("rowheader", { name: /^One number/ }).waitFor();
  // The long answer above has closed.
  await expect.poll(async () => (await roulette.boundingBox())?.y).toBeGreaterThan(0);
  await page.getByRole("button", { name: english.Menu }).tap();
  await page.getByRole("button", { name: english.MenuLanguage }).tap();
  await page.getByRole("button", { name: "Indonesia" }).tap();
  // It leads home; the guide is as it was left.
  await page.getByRole("button", { name: indonesian.MenuHome }).last().waitFor();
  await back();
  await page.getByRole("rowheader", { name: /^Satu angka/ }).waitFor();
  expect(faults).toEqual([]);
});
