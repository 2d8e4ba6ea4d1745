/*
 * Runs the built client in a phone-sized browser page with a simulated Android device around it,
 * and checks what the client asks of that device. openApp prepares the site, then the device, and
 * returns shortcuts for tapping and for ordering payments. The tests act on the page like a
 * player, wait for visible results, and compare calls that the device has recorded, such as
 * requests, opened links or an exit.
 */
import { expect, test } from "vitest";
import { fireVisibilityChange, openSite } from "./browser.ts";
import { openAndroid } from "./device.ts";
import { getGameButton, openCategory } from "./games.ts";
import { fillText, texts } from "./texts.ts";

const openApp = async (settings?: Record<string, string>) => {
  // The page stays blank here, so that the device can be set up before the client loads.
  const { page, address, changeSite } = await openSite({ player: "demo", blank: true, settings });
  const photo = await page.screenshot({ type: "jpeg" });
  const device = await openAndroid(page, { site: address, player: "demo", photo });
  // For texts, exact prevents a match with part of a longer name; patterns ignore it.
  const tap = (name: string | RegExp) => page.getByRole("button", { name, exact: true }).tap();
  const openDeposit = async () => {
    await tap(texts.MenuFunds);
    await tap(texts.Deposit);
  };
  // Returns after the last tap without waiting for a payment page, so callers must wait for
  // whatever their gateway opens.
  const orderPayment = async (gateway: string, bank: string) => {
    await openDeposit();
    await page.getByRole("group", { name: gateway }).getByRole("button", { name: bank }).tap();
    await page.getByLabel(texts.DepositAmount).fill("50000");
    await page.getByRole("checkbox").check();
    await tap(texts.Deposit);
  };
  return { page, changeSite, device, photo, tap, openDeposit, orderPayment };
};

test("on Android, the photo of a receipt is uploaded unchanged", async () => {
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
  await page.getByText(fillText("Successfully deposit {amount}", "IDR 250,000")).waitFor();
  const sent = device
    .getCalls("CapacitorHttp", "request")
    .filter(({ options }) => String(options.url).endsWith("deposits_store"));
  expect(sent).toHaveLength(1);
  // Base64 has no characters that JSON escapes, so the unchanged photo must appear literally in
  // the request.
  expect(JSON.stringify(sent[0]?.options.data)).toContain(photo.toString("base64"));
});

test("on Android, a payment form is sent only once, and the in-app browser closes after the payment", async () => {
  const { page, changeSite, device, orderPayment } = await openApp({ payments: "foreign" });
  const methods: string[] = [];
  // The context reports the requests of all its pages, not only those of the client's page.
  page.context().on("request", (request) => {
    if (request.url().includes("/company/checkout")) methods.push(request.method());
  });
  const openPaymentPage = async () => {
    await orderPayment("pay24u", "OCEAN");
    const paymentPage = await device.waitForInAppBrowser();
    await paymentPage.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
    // Listening starts before anything can close the page, so the event isn't missed. The object
    // keeps the caller's await from also waiting for this promise, which would block until the
    // page closes.
    return { paymentPage, closed: paymentPage.waitForEvent("close") };
  };
  // Each round orders twice but pays once, so the balance grows by 50,000 per round: from
  // 1,250,000.50 to 1,300,000.50, then to 1,350,000.50.
  for (const [checkoutResponse, balance] of [
    ["redirect", "IDR 1,300,000.50"],
    ["page", "IDR 1,350,000.50"],
  ] as const) {
    await changeSite(`company=${checkoutResponse}`);
    const abandoned = await openPaymentPage();
    await device.goBack();
    await abandoned.closed;
    const { paymentPage, closed } = await openPaymentPage();
    // Simulates a swipe back that the player doesn't finish. The client becomes visible, but the payment page stays
    // open.
    await fireVisibilityChange(page);
    await paymentPage.getByRole("button", { name: "I have paid" }).tap();
    await closed;
    await page.getByText(balance).waitFor();
  }
  // Two rounds with two orders each give four requests. A form that is sent again would add a
  // fifth entry.
  expect(methods).toEqual(["POST", "POST", "POST", "POST"]);
});

test("on Android, a link in a payment document opens outside the client, and only once after several quick clicks", async () => {
  const { page, device, orderPayment } = await openApp({ payments: "foreign" });
  await orderPayment("jmpay", "QRIS");
  const paymentDocument = page.frameLocator("iframe");
  // Playwright's `evaluate` counts as a user gesture, so the client treats these clicks as a tap.
  await paymentDocument.getByRole("link", { name: "WhatsApp" }).evaluate((link: HTMLElement) => {
    // Clicks seven times, once per letter of the word, within one task. The list of opened links
    // below must still have a single entry.
    for (const _ of "several") link.click();
  });
  await paymentDocument.getByRole("button", { name: "I have paid" }).click();
  await page.getByText("IDR 1,300,000.50").waitFor();
  expect(await page.getByText(texts["This link can't be opened"]).count()).toBe(0);
  const opened = device.getCalls("AppLauncher", "openUrl").map(({ options }) => options.url);
  expect(opened).toEqual(["https://wa.me/628125556677"]);
});

test("on Android, a game that is launched by a form opens in the in-app browser", async () => {
  const { page, device } = await openApp({ games: "foreign", launch: "form", maker: "cookie" });
  await openCategory(page, texts.Casino);
  await getGameButton(page, "Golden Hall").tap();
  const gamePage = await device.waitForInAppBrowser();
  await gamePage.getByText("Play for money").waitFor();
  await gamePage.getByRole("button", { name: "Spin" }).tap();
  // The spin costs 5,000 of the 1,250,000.50. The client must show the same balance after the game
  // is closed.
  await gamePage.getByText("IDR 1,245,000.50").waitFor();
  // Going back immediately after the game has loaded must not show an error.
  await device.goBack();
  await page.getByText("IDR 1,245,000.50").waitFor();
  expect(await page.getByRole("alertdialog").count()).toBe(0);
});

test("on Android, an outdated app has to download and install the site's new version", async () => {
  const { page, device, tap } = await openApp({ version: "99.0.0" });
  await page.getByRole("heading", { name: texts.Update }).waitFor();
  await tap(texts.Download);
  await tap(texts.Install);
  const getInstalledFiles = () =>
    device.getCalls("FileOpener", "open").map(({ options }) => options.filePath);
  // Polled, because the tap doesn't wait until the installer has been opened.
  await expect.poll(getInstalledFiles).toEqual(["file:///cache/update.apk"]);
});

test("Android's back key closes an open menu, and exits the app only after a second press", async () => {
  const { page, device, tap } = await openApp();
  const pressBack = () => device.sendEvent("App", "backButton");
  await tap(texts.Menu);
  await page.getByRole("dialog").waitFor();
  await pressBack();
  await page.getByRole("dialog").waitFor({ state: "hidden" });
  await pressBack();
  await page.getByText(texts["Press again to exit"]).waitFor();
  expect(device.getCalls("App", "exitApp")).toHaveLength(0);
  // Repeated, because on a slow machine, the time between two presses may be too long.
  await expect
    .poll(async () => {
      // Each poll presses once more, until one press follows soon enough on the one before.
      await pressBack();
      return device.getCalls("App", "exitApp").length;
    })
    .toBeGreaterThan(0);
});
