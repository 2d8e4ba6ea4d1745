/*
 * Checks parts of the site whose content comes from elsewhere or changes during the day: latest
 * deposits, a contact link and lottery results. Two tests change the site's data with changeSite
 * and then reopen the page, because they expect the new data after a return.
 */
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { texts } from "./texts.ts";

test("a new deposit is first in the list of latest deposits, with a masked user name", async () => {
  const { page, changeSite } = await openSite({ settings: { template: "druma", theme: "2" } });
  // Resolved again at each use, so after the new deposit it refers to the new first item.
  const first = page.getByRole("list", { name: texts["Last Deposit"] }).getByRole("listitem").first();
  await first.getByText("bu***i").waitFor();
  await changeSite("deposit=187000");
  await page.getByRole("button", { name: texts.Promos }).tap();
  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await first.getByText("IDR 187K").waitFor();
  // The text has no separators between name, time and amount. For demo the mask keeps two letters
  // at the start and one at the end, and 187000 is shortened to 187K.
  expect(await first.textContent()).toMatch(/^de\*\*\*o\d{4}-\d\d-\d\d \d\d:\d\d:\d\dIDR 187K$/);
});

test("a contact channel opens outside the client", async () => {
  const { page } = await openSite();
  // Listens on the whole context, because the link may open in another page.
  const chatRequest = page
    .context()
    .waitForEvent("request", (request) => request.url().startsWith("https://api.whatsapp.com/"));
  await page
    .getByRole("region", { name: texts.MenuContactUs })
    .getByRole("button", { name: "Whatsapp 6281200000001" })
    .tap();
  expect((await chatRequest).url()).toBe("https://api.whatsapp.com/send?phone=6281200000001");
});

test("the lottery page shows the results of the day, or a message if there are none", async () => {
  const { page, changeSite } = await openSite({ settings: { template: "fennic" } });
  const openLottery = async () => {
    await page.getByRole("button", { name: texts.Menu }).tap();
    await page.getByRole("button", { name: texts["Hasil Togel"] }).tap();
  };
  await openLottery();
  const results = page.getByRole("main").getByRole("listitem");
  expect(await results.filter({ hasText: "Singapore 4D" }).textContent()).toContain("0123");
  // count doesn't wait, but the line before it has already waited for the results.
  expect(await results.count()).toBe(8);
  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await changeSite("lottery=empty");
  await openLottery();
  await page.getByRole("main").getByText(texts["No results yet today."]).waitFor();
});
