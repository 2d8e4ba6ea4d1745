import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { makeAndroid } from "./device.ts";
import { game, openCategory } from "./games.ts";
import { filled, texts } from "./texts.ts";

const openAndroid = async (settings?: Record<string, string>) => {
  const { page, address } = await openSite({ player: "demo", unopened: true, settings });
  const photo = await page.screenshot({ type: "jpeg" });
  const device = await makeAndroid(page, { player: "demo", photo });
  await page.goto(address);
  const tap = (name: string | RegExp) => page.getByRole("button", { name, exact: true }).tap();
  const openDeposit = async () => {
    await tap(texts.MenuFunds);
    await tap(texts.Deposit);
  };
  return { page, device, photo, tap, openDeposit };
};

test("on Android the photo of a receipt arrives whole", async () => {
  const { page, device, photo, tap, openDeposit } = await openAndroid();
  await openDeposit();
  await tap(/^BCA - XXXX/);
  await page.getByRole("combobox", { name: texts.senderBank }).tap();
  await page.getByRole("option", { name: /^Bank Central Asia/ }).tap();
  await page.getByLabel(texts.DepositAmount).fill("250000");
  await tap(texts.Camera);
  await page.getByRole("img", { name: /^picture/ }).waitFor();
  await page.getByRole("checkbox").check();
  await tap(texts.Deposit);
  await page.getByText(filled("Successfully deposit {amount}", "IDR 250,000")).waitFor();
  const sent = device
    .asked("CapacitorHttp", "request")
    .filter(({ options }) => String(options.url).endsWith("deposits_store"));
  expect(sent).toHaveLength(1);
  expect(JSON.stringify(sent[0]?.options.data)).toContain(photo.toString("base64"));
});

test("on Android forms of others lead to a window above the client: a payment's closes at its end, a game's by the player", async () => {
  const settings = { payments: "foreign", games: "foreign", launch: "form", maker: "cookie" };
  const { page, device, tap, openDeposit } = await openAndroid(settings);
  await openDeposit();
  await page.getByRole("group", { name: "pay24u" }).getByRole("button", { name: "BCA" }).tap();
  await page.getByLabel(texts.DepositAmount).fill("50000");
  await page.getByRole("checkbox").check();
  await tap(texts.Deposit);
  const company = await device.window();
  await company.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
  const closed = company.waitForEvent("close");
  await company.getByRole("button", { name: "I have paid" }).tap();
  await closed;
  await page.getByText("IDR 1,300,000.50").waitFor();

  await page.getByRole("button", { name: texts.MenuHome }).last().tap();
  await openCategory(page, texts.Casino);
  await game(page, "Golden Hall").tap();
  const maker = await device.window();
  await maker.getByText("Play for money").waitFor();
  await maker.getByRole("button", { name: "Spin" }).tap();
  await maker.getByText("IDR 1,295,000.50").waitFor();
  await maker.close();
  await page.getByText("IDR 1,295,000.50").waitFor();
  expect(await page.getByRole("alertdialog").count()).toBe(0);
});

test("on Android a package older than the site's newest one has to be replaced", async () => {
  const { page } = await openAndroid({ version: "99.0.0" });
  await page.getByRole("heading", { name: texts.Update }).waitFor();
  await page.getByRole("button", { name: texts.Download }).waitFor();
});

test("Android's back key closes what lies on top, then the page, and at last the app", async () => {
  const { page, device, tap } = await openAndroid();
  const back = () => device.tell("App", "backButton");
  await tap(texts.Menu);
  await page.getByRole("dialog").waitFor();
  await back();
  await page.getByRole("dialog").waitFor({ state: "hidden" });
  await back();
  await page.getByText(texts["Press again to exit"]).waitFor();
  expect(device.asked("App", "exitApp")).toHaveLength(0);
  // On a busy machine two presses may lie too far apart.
  await expect
    .poll(async () => {
      await back();
      return device.asked("App", "exitApp").length;
    })
    .toBeGreaterThan(0);
});
