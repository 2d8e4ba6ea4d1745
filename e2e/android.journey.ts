import { expect, test } from "vitest";
import { fireVisibilityChange, openSite } from "./browser.ts";
import { openAndroid } from "./device.ts";
import { game, openCategory } from "./games.ts";
import { filled, texts } from "./texts.ts";

const openApp = async (settings?: Record<string, string>) => {
  const { page, address, change } = await openSite({ player: "demo", unopened: true, settings });
  const photo = await page.screenshot({ type: "jpeg" });
  const device = await openAndroid(page, { site: address, player: "demo", photo });
  const tap = (name: string | RegExp) => page.getByRole("button", { name, exact: true }).tap();
  const openDeposit = async () => {
    await tap(texts.MenuFunds);
    await tap(texts.Deposit);
  };
  const order = async (gateway: string, bank: string) => {
    await openDeposit();
    await page.getByRole("group", { name: gateway }).getByRole("button", { name: bank }).tap();
    await page.getByLabel(texts.DepositAmount).fill("50000");
    await page.getByRole("checkbox").check();
    await tap(texts.Deposit);
  };
  return { page, change, device, photo, tap, openDeposit, order };
};

test("on Android the photo of a receipt arrives whole", async () => {
  const { page, device, photo, tap, openDeposit } = await openApp();
  await openDeposit();
  await tap(/^Ocean Bank - XXXX/);
  await page.getByRole("combobox", { name: texts.senderBank }).tap();
  await page.getByRole("option", { name: /^Ocean Bank/ }).tap();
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

test("on Android a payment's form goes out once, whatever answers it, and its window closes at the end", async () => {
  const { page, change, device, order } = await openApp({ payments: "foreign" });
  const sent: string[] = [];
  page.context().on("request", (request) => {
    if (request.url().includes("/company/checkout")) sent.push(request.method());
  });
  const openCompany = async () => {
    await order("pay24u", "OCEAN");
    const company = await device.window();
    await company.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
    return { company, closed: company.waitForEvent("close") };
  };
  for (const [answer, balance] of [
    ["redirect", "IDR 1,300,000.50"],
    ["page", "IDR 1,350,000.50"],
  ] as const) {
    await change(`company=${answer}`);
    const left = await openCompany();
    await device.goBack();
    await left.closed;
    const { company, closed } = await openCompany();
    // Whoever begins to swipe back sees the client, but may stay.
    await fireVisibilityChange(page);
    await company.getByRole("button", { name: "I have paid" }).tap();
    await closed;
    await page.getByText(balance).waitFor();
  }
  expect(sent).toEqual(["POST", "POST", "POST", "POST"]);
});

test("on Android a link in a payment's document opens outside, once for a tap", async () => {
  const { page, device, order } = await openApp({ payments: "foreign" });
  await order("jmpay", "QRIS");
  const paper = page.frameLocator("iframe");
  // What a journey runs in a page counts as a tap.
  await paper.getByRole("link", { name: "WhatsApp" }).evaluate((link: HTMLElement) => {
    for (const _ of "several") link.click();
  });
  await paper.getByRole("button", { name: "I have paid" }).click();
  await page.getByText("IDR 1,300,000.50").waitFor();
  expect(await page.getByText(texts["This link can't be opened"]).count()).toBe(0);
  const opened = device.asked("AppLauncher", "openUrl").map(({ options }) => options.url);
  expect(opened).toEqual(["https://wa.me/628125556677"]);
});

test("on Android a game that comes as a form is played in a window above the client", async () => {
  const { page, device } = await openApp({ games: "foreign", launch: "form", maker: "cookie" });
  await openCategory(page, texts.Casino);
  await game(page, "Golden Hall").tap();
  const maker = await device.window();
  await maker.getByText("Play for money").waitFor();
  await maker.getByRole("button", { name: "Spin" }).tap();
  await maker.getByText("IDR 1,245,000.50").waitFor();
  // Whoever goes back at once has seen the game all the same.
  await device.goBack();
  await page.getByText("IDR 1,245,000.50").waitFor();
  expect(await page.getByRole("alertdialog").count()).toBe(0);
});

test("on Android a package older than the site's newest one has to be replaced", async () => {
  const { page, device, tap } = await openApp({ version: "99.0.0" });
  await page.getByRole("heading", { name: texts.Update }).waitFor();
  await tap(texts.Download);
  await tap(texts.Install);
  const installed = () => device.asked("FileOpener", "open").map(({ options }) => options.filePath);
  await expect.poll(installed).toEqual(["file:///cache/update.apk"]);
});

test("Android's back key closes what lies on top, then the page, and at last the app", async () => {
  const { page, device, tap } = await openApp();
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
