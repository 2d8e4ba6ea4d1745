/*
 * Tests deposits through payment gateways, from the deposit form to the updated balance. The
 * gateway's page opens in a tab of its own, or a payment document is displayed in an iframe. The
 * setup returns a blank page, so that a test can add routes or scripts before it opens the
 * address. A recorded list of request methods shows how often, and in which way, the checkout page
 * was requested.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { fireVisibilityChange, openSite } from "./browser.ts";
import { texts } from "./texts.ts";

const balanceAfterPayment = "IDR 1,300,000.50";

/** Opens a site whose payment gateway has its own server, and records the methods of requests to its checkout page. */
const openWithForeignGateway = async () => {
  const { page, address } = await openSite({
    player: "demo",
    settings: { payments: "foreign" },
    blank: true,
  });
  // The test reads the clipboard itself, which the browser would otherwise refuse or ask about.
  await page
    .context()
    .grantPermissions(["clipboard-read", "clipboard-write"], { origin: new URL(address).origin });
  const checkoutMethods: string[] = [];
  // Listens on the context, because the checkout page loads in another tab than the client. The
  // returned array keeps growing after this function has ended.
  page.context().on("request", (request) => {
    if (request.url().includes("/company/checkout")) checkoutMethods.push(request.method());
  });
  return { page, address, checkoutMethods };
};

/**
 * Moves the configuration database to another server, as on most sites. The database then contains the back office's
 * absolute URL.
 */
const moveConfigDatabase = async (page: Page, address: string) => {
  const databaseOrigin = "http://config.example/";
  await page.route(`${address}assets/*.js`, async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replaceAll("/site/config/", `${databaseOrigin}site/config/`);
    await route.fulfill({ response, body });
  });
  await page.route(`${databaseOrigin}site/config/**`, async (route) => {
    // Answers for the invented server with data from the real one. Both origins end in a slash, so
    // swapping them leaves the path intact.
    const response = await route.fetch({ url: route.request().url().replace(databaseOrigin, address) });
    const body = (await response.text()).replace('"/site/api/"', `"${address}site/api/"`);
    // The request now crosses origins, and without this header the browser would keep the response
    // from the client.
    await route.fulfill({ body, headers: { "Access-Control-Allow-Origin": "*" } });
  });
};

const submitDeposit = async (page: Page, gateway: string, bank: string) => {
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  // Searches within the gateway's group, because another gateway may offer the same bank.
  await page.getByRole("group", { name: gateway }).getByRole("button", { name: bank }).tap();
  await page.getByLabel(texts.DepositAmount).fill("50000");
  await page.getByRole("checkbox").check();
  // Has the same name as the button tapped at the start, but this tap submits the completed form.
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
};

const readClipboard = (page: Page) => page.evaluate(() => navigator.clipboard.readText());

test("a form in a payment document opens the gateway's page only once, and the gateway leads back to the site", async () => {
  const { page, address, checkoutMethods } = await openWithForeignGateway();
  await page.goto(address);
  const opened = page.waitForEvent("popup");
  await submitDeposit(page, "pay24u", "OCEAN");
  const paymentPage = await opened;
  await paymentPage.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
  // A second entry would mean that the form was sent twice or that the page was loaded again.
  expect(checkoutMethods).toEqual(["POST"]);
  expect(await paymentPage.evaluate(() => opener)).toBeNull();

  await paymentPage.getByRole("button", { name: "I have paid" }).click();
  await paymentPage.getByText(balanceAfterPayment).waitFor();
  expect(paymentPage.url()).toBe(address);
  await paymentPage.close();
  // The client's first tab has been in the background during the payment. This imitates the
  // player's return to it, after which the new balance must appear.
  await fireVisibilityChange(page);
  await page.getByText(balanceAfterPayment).waitFor();
});

test("a payment document can copy a number, save an image and follow its links, and closes after the payment", async () => {
  const { page, address } = await openWithForeignGateway();
  await moveConfigDatabase(page, address);
  await page.goto(address);
  await submitDeposit(page, "jmpay", "QRIS");
  const paymentDocument = page.frameLocator("iframe");
  const picture = paymentDocument.getByRole("link", { name: "Save" }).locator("img");
  // The natural width is 0 until the image has been decoded, so this also proves that it could be
  // loaded.
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(90);
  await paymentDocument.getByRole("link", { name: "Copy" }).click();
  const number = await paymentDocument.locator("b").innerText();
  // Writing to the clipboard is asynchronous, so a single read could come too early.
  await expect.poll(() => readClipboard(page)).toBe(number);
  const [file] = await Promise.all([
    page.waitForEvent("download"),
    paymentDocument.getByRole("link", { name: "Save" }).click(),
  ]);
  expect(file.suggestedFilename()).toBe("code.gif");
  await paymentDocument.getByRole("link", { name: "How to pay" }).click();
  // The link has to scroll within the document instead of leading away from it.
  await expect.poll(() => paymentDocument.locator("html").evaluate(() => scrollY)).toBeGreaterThan(0);
  // Set up before the click, because `confirm` halts the document until someone answers.
  // Dismissing means "no", so the payment stays open for the steps below.
  const confirmMessage = page.waitForEvent("dialog").then(async (dialog) => {
    await dialog.dismiss();
    return dialog.message();
  });
  await paymentDocument.getByRole("button", { name: "Cancel" }).click();
  expect(await confirmMessage).toBe("Cancel this payment?");
  expect(page.context().pages()).toHaveLength(1);

  await paymentDocument.getByRole("button", { name: "I have paid" }).click();
  await page.locator("iframe").waitFor({ state: "detached" });
  await page.getByText(balanceAfterPayment).waitFor();
});

test("a payment page blocked as a pop-up opens once on a double tap, and can be reopened from the list of transfers", async () => {
  const { page, address, checkoutMethods } = await openWithForeignGateway();
  // Imitates a pop-up blocker: the first `window.open` returns null and puts the real function
  // back, so a later attempt succeeds.
  await page.addInitScript(() => {
    const { open } = window;
    window.open = () => {
      window.open = open;
      return null;
    };
  });
  await page.goto(address);
  await submitDeposit(page, "pay24u", "OCEAN");
  const link = page.getByRole("link", { name: "pay24u" });
  // Waits until the link can be tapped and has stopped moving. The position measured next would
  // otherwise be unreliable.
  await link.tap({ trial: true });
  const { x = 0, y = 0 } = (await link.boundingBox()) ?? {};
  expect(checkoutMethods).toEqual([]);
  const opened = page.waitForEvent("popup");
  // Taps coordinates instead of the link, so that the second tap follows at once and doesn't wait
  // for a link that may have gone.
  await page.touchscreen.tap(x + 9, y + 9);
  await page.touchscreen.tap(x + 9, y + 9);
  const paymentPage = await opened;
  await paymentPage.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
  expect(checkoutMethods).toEqual(["POST"]);
  await paymentPage.close();

  // The IDs of new transfers start with 1. The list also contains older unpaid transfers, whose IDs start with 9.
  const newest = page.getByRole("button", { name: `${texts["Need Pay"]}: 1` });
  const [again] = await Promise.all([page.waitForEvent("popup"), newest.tap()]);
  await again.getByRole("button", { name: "I have paid" }).click();
  await again.getByText(balanceAfterPayment).waitFor();
  // The first opening posts the form, whereas reopening from the list requests the same payment
  // with GET.
  expect(checkoutMethods).toEqual(["POST", "GET"]);
});
