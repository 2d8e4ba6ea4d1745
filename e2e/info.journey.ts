/*
 * Follows a link from the home page to an answer in the FAQ, then moves through other topics and
 * the game guides, and finally switches the language. Expected texts come from the same tables of
 * translations, with one key looked up in English before the switch and in Indonesian after it.
 * The open guide has to survive both the switch and the way back.
 */
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { texts as english, indonesian } from "./texts.ts";

/** Returns the first step that contains no tags or placeholders, so that the page shows it unchanged. */
const findPlainStep = (steps: string) =>
  steps.split(/<\/?li>/).find((step) => step && !/[<{]/.test(step)) as string;

test("the home page links to a question of the FAQ, and an open guide stays open after a change of the language", async () => {
  const { page, pressBack, errors } = await openSite();
  await page.getByRole("button", { name: `${english["View More"]}: ${english.info3}` }).tap();
  const question = page.getByRole("button", { name: english.info3 });
  await page.getByText(findPlainStep(english.faqWithdrawSectionAns5)).waitFor();
  expect(await question.getAttribute("aria-expanded")).toBe("true");

  const topic = page.getByRole("combobox", { name: english.FAQ });
  // Needs an exact name, because an option whose name merely contains the wanted one would match
  // too.
  const choose = async (name: string) => {
    await topic.tap();
    await page.getByRole("option", { name, exact: true }).tap();
  };
  await choose(english.Deposits);
  await page.getByRole("button", { name: english.info2 }).tap();
  await page.getByRole("button", { name: english.Banking }).tap();
  const bank = page.getByRole("row", { name: /Ocean Bank/ });
  // textContent joins the cells of a row without a separator, so the neighbouring amounts 50,000
  // and 25,000,000 read as one string.
  await expect.poll(() => bank.textContent()).toContain("50,00025,000,000");

  await page.getByRole("tab", { name: english["How to Play"] }).tap();
  await page.getByRole("combobox", { name: english["How to Play"] }).tap();
  await page.getByRole("option", { name: english["Live Casino"] }).tap();
  await page.getByRole("button", { name: english.howToPlayLiveCasinoQue1 }).tap();
  await page.getByRole("rowheader", { name: english.baccarat_table1_column13 }).first().waitFor();
  const roulette = page.getByRole("button", { name: english.howToPlayLiveCasinoQue3 });
  await roulette.tap();
  // A table heading inside the third answer. Finding its translation after the switch shows that
  // this answer is still open.
  const oneNumber = "roulette_table_columnHighlighted11";
  await page.getByRole("rowheader", { name: english[oneNumber] }).waitFor();
  // Waits until the long answer above this question has closed.
  await expect.poll(async () => (await roulette.boundingBox())?.y).toBeGreaterThan(0);
  await page.getByRole("button", { name: english.Menu }).tap();
  await page.getByRole("button", { name: english.MenuLanguage }).tap();
  await page.getByRole("button", { name: "Indonesia" }).tap();
  // Changing the language opens the home page. Going back shows the guide as it was left.
  await page.getByRole("button", { name: indonesian.MenuHome }).last().waitFor();
  await pressBack();
  await page.getByRole("rowheader", { name: indonesian[oneNumber] }).waitFor();
  // Checked last, so that it covers the errors collected during the whole journey.
  expect(errors).toEqual([]);
});
