import { expect, test } from "vitest";
import texts from "../assets/locale/localization_en.json" with { type: "json" };
import { openSite } from "./browser.ts";

const name = (text: string) => ({ name: text, exact: true });

test("a banner opens its promotion, once; another one can be read to its end", async () => {
  const { page, back } = await openSite();
  const banners = page.getByRole("region", { name: "Banners" });
  await banners.getByRole("button", { name: "Welcome bonus" }).tap();
  const popup = page.getByRole("dialog");
  await popup.getByRole("heading", name("Welcome bonus")).waitFor();
  await popup.getByRole("button", name(texts.Close)).tap();
  await popup.waitFor({ state: "detached" });

  await page.getByRole("tab", name(texts.Sports)).tap();
  expect(await page.getByRole("listitem").filter({ visible: true }).count()).toBe(2);
  await page.getByRole("tab", name(texts.Others)).tap();
  await page.getByText(texts.noPromotions).waitFor();
  await page.keyboard.press("ArrowLeft");
  await page.keyboard.press("Home");
  await page.getByRole("button", { name: /Weekend reload/ }).tap();
  await popup.getByText("The last line of the terms.").scrollIntoViewIfNeeded();
  // The cross is still in reach.
  await popup.getByRole("button", name(texts.Close)).tap();
  await popup.waitFor({ state: "detached" });
  await back();
  await banners.waitFor();
});

test("a bonus code is applied once, and a round of a game moves its turnover", async () => {
  const { page } = await openSite({ player: "demo" });
  const openBonus = async () => {
    await page.getByRole("button", name(texts.MyPromo)).last().tap();
    await page.getByRole("tab", name(texts.Bonus)).tap();
  };
  await openBonus();
  await page.getByLabel(texts["Terapkan Bonus"]).fill("WELCOME10");
  await page.keyboard.press("Enter");
  await page.getByRole("button", name(texts.Apply)).dblclick({ delay: 60 });
  await page.getByText("Bonus applied successfully").waitFor();
  await page.getByRole("button", name("OK")).tap();
  await page.getByText("IDR 1,300,000.50").waitFor();
  const turnover = page.getByRole("progressbar");
  expect(await turnover.getAttribute("aria-valuenow")).toBe("0");

  await page.getByRole("button", name("Home")).last().tap();
  await page.getByRole("navigation", { name: "Games" }).getByRole("button", { name: "Casino" }).tap();
  await page.getByRole("button", name("Golden Hall")).last().tap();
  const game = page.frameLocator('iframe[title="Golden Hall"]');
  await game.getByRole("button", { name: "Spin" }).click();
  await game.getByText("IDR 1,295,000.50").waitFor();
  await page.getByRole("button", name(texts.Close)).tap();
  await page.getByRole("button", name("Yes")).tap();
  await openBonus();
  await expect.poll(() => turnover.getAttribute("aria-valuenow")).toBe("2");

  await page.getByRole("button", name(texts["Catatan Bonus"])).tap();
  await page.getByRole("dialog").getByText("Running").waitFor();
  expect(await page.getByRole("dialog").getByRole("listitem").count()).toBe(13);
});
