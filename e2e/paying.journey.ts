import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { fireVisibilityChange, openSite } from "./browser.ts";
import { texts } from "./texts.ts";

const risen = "IDR 1,300,000.50";

/** A site whose gateways lead to a company on a server of its own. */
const openWithCompany = async () => {
  const { page, address } = await openSite({
    player: "demo",
    settings: { payments: "foreign" },
    unopened: true,
  });
  await page
    .context()
    .grantPermissions(["clipboard-read", "clipboard-write"], { origin: new URL(address).origin });
  const looks: string[] = [];
  page.context().on("request", (request) => {
    if (request.url().includes("/company/checkout")) looks.push(request.method());
  });
  return { page, address, looks };
};

/** As on most sites the configuration lies on a server of its own, and names the back office in full. */
const moveConfiguration = async (page: Page, address: string) => {
  const elsewhere = "http://config.example/";
  await page.route(`${address}assets/*.js`, async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replaceAll("/site/config/", `${elsewhere}site/config/`);
    await route.fulfill({ response, body });
  });
  await page.route(`${elsewhere}site/config/**`, async (route) => {
    const response = await route.fetch({ url: route.request().url().replace(elsewhere, address) });
    const body = (await response.text()).replace('"/site/api/"', `"${address}site/api/"`);
    await route.fulfill({ body, headers: { "Access-Control-Allow-Origin": "*" } });
  });
};

const order = async (page: Page, gateway: string, bank: string) => {
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("group", { name: gateway }).getByRole("button", { name: bank }).tap();
  await page.getByLabel(texts.DepositAmount).fill("50000");
  await page.getByRole("checkbox").check();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
};

const copied = (page: Page) => page.evaluate(() => navigator.clipboard.readText());

test("a document that sends a form on leads to a company's page, which is opened once, and from there back to the site", async () => {
  const { page, address, looks } = await openWithCompany();
  await page.goto(address);
  const opened = page.waitForEvent("popup");
  await order(page, "pay24u", "OCEAN");
  const company = await opened;
  await company.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
  expect(looks).toEqual(["POST"]);
  expect(await company.evaluate(() => opener)).toBeNull();

  await company.getByRole("button", { name: "I have paid" }).click();
  await company.getByText(risen).waitFor();
  expect(company.url()).toBe(address);
  await company.close();
  await fireVisibilityChange(page);
  await page.getByText(risen).waitFor();
});

test("on a document that came whole the player copies, saves and reads on; it closes when he has paid", async () => {
  const { page, address } = await openWithCompany();
  await moveConfiguration(page, address);
  await page.goto(address);
  await order(page, "jmpay", "QRIS");
  const paper = page.frameLocator("iframe");
  const picture = paper.getByRole("link", { name: "Save" }).locator("img");
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(90);
  await paper.getByRole("link", { name: "Copy" }).click();
  const number = await paper.locator("b").innerText();
  await expect.poll(() => copied(page)).toBe(number);
  const [file] = await Promise.all([
    page.waitForEvent("download"),
    paper.getByRole("link", { name: "Save" }).click(),
  ]);
  expect(file.suggestedFilename()).toBe("code.gif");
  await paper.getByRole("link", { name: "How to pay" }).click();
  await expect.poll(() => paper.locator("html").evaluate(() => scrollY)).toBeGreaterThan(0);
  const asked = page.waitForEvent("dialog").then(async (dialog) => {
    await dialog.dismiss();
    return dialog.message();
  });
  await paper.getByRole("button", { name: "Cancel" }).click();
  expect(await asked).toBe("Cancel this payment?");
  expect(page.context().pages()).toHaveLength(1);

  await paper.getByRole("button", { name: "I have paid" }).click();
  await page.locator("iframe").waitFor({ state: "detached" });
  await page.getByText(risen).waitFor();
});

test("a blocked payment is opened by a tap, once; left unpaid, it is paid from the list of transfers", async () => {
  const { page, address, looks } = await openWithCompany();
  await page.addInitScript(() => {
    const { open } = window;
    window.open = () => {
      window.open = open;
      return null;
    };
  });
  await page.goto(address);
  await order(page, "pay24u", "OCEAN");
  const link = page.getByRole("link", { name: "pay24u" });
  await link.tap({ trial: true });
  const { x = 0, y = 0 } = (await link.boundingBox()) ?? {};
  expect(looks).toEqual([]);
  const opened = page.waitForEvent("popup");
  await page.touchscreen.tap(x + 9, y + 9);
  await page.touchscreen.tap(x + 9, y + 9);
  const company = await opened;
  await company.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
  expect(looks).toEqual(["POST"]);
  await company.close();

  // Older ones wait there, too.
  const newest = page.getByRole("button", { name: `${texts["Need Pay"]}: 1` });
  const [again] = await Promise.all([page.waitForEvent("popup"), newest.tap()]);
  await again.getByRole("button", { name: "I have paid" }).click();
  await again.getByText(risen).waitFor();
  expect(looks).toEqual(["POST", "GET"]);
});
