/*
 * Plays three deposits from the player's side: a bank transfer with a receipt, a payment in a
 * popup and a payment in an iframe. Each test opens its own site, walks through the funds menu to
 * the deposit form, submits it and then checks what became of the money: a higher balance or a
 * rejected order. The waits between the steps hold back the next input until the client has shown
 * the result of the previous one.
 */
import { randomBytes } from "node:crypto";
import { expect, test } from "vitest";
import { fireVisibilityChange, openSite } from "./browser.ts";
import { fillText, texts } from "./texts.ts";

/** Creates an image with random pixels. Even when it is compressed, it is at least as large as a photo. */
const createRandomBitmap = (width: number, height: number) => {
  // A BMP file starts with a 14-byte file header and a 40-byte info header, so the pixels begin at
  // byte 54. Fields that aren't written below stay zero.
  const head = Buffer.alloc(54);
  head.write("BM");
  head.writeUInt32LE(54, 10);
  head.writeUInt32LE(40, 14);
  head.writeInt32LE(width, 18);
  head.writeInt32LE(height, 22);
  // Fills two 16-bit fields at once. In little-endian order, the low half is 1 colour plane and
  // the high half is 0x18, which means 24 bits or 3 bytes per pixel.
  head.writeUInt32LE(0x180001, 26);
  // BMP rows must be a multiple of 4 bytes long and no padding is added here, so the width must be
  // a multiple of 4. For 1600 x 1200, a row has 4800 bytes and the whole file 5,760,054.
  return Buffer.concat([head, randomBytes(width * height * 3)]);
};

const receipt = { name: "receipt.bmp", mimeType: "image/bmp", buffer: createRandomBitmap(1600, 1200) };

test("a bank deposit with promo code and receipt is pending until it is accepted, then the balance increases", async () => {
  const { page, changeSite } = await openSite({
    player: "demo",
    settings: { settle: "600", template: "ludren", theme: "9" },
    oldBrowser: true,
  });
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("button", { name: /^Ocean Bank - XXXX/ }).tap();
  await page.getByText("BUDI SANTOSO").waitFor();
  await page.getByRole("combobox", { name: texts.payTo }).getByText("Ocean Bank - XXXX").waitFor();

  await page.getByRole("combobox", { name: texts.senderBank }).tap();
  await page.getByRole("option", { name: /^Ocean Bank/ }).tap();
  await page.getByRole("button", { name: texts.addHere }).tap();
  await page.getByLabel(texts.enterPromoCode).fill("BONUS10");
  await page.getByRole("button", { name: texts.Apply }).tap();
  await page.getByRole("heading", { name: "Welcome to our friends" }).waitFor();
  await page.getByLabel(texts.DepositAmount).fill("250000");
  // Starts listening before the tap, because the event could otherwise be missed. It can't be
  // awaited yet, as only the tap triggers it.
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: texts.Gallery }).tap();
  await (await chooser).setFiles(receipt);
  await page.getByRole("img", { name: /^receipt/ }).waitFor();
  await page.getByRole("checkbox").check();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();

  await page.getByText(fillText("Successfully deposit {amount}", "IDR 250,000")).waitFor();
  await page.getByRole("button", { name: "OK", exact: true }).tap();
  const pending = page.getByRole("region", { name: texts.transcationPendingScreenHeader });
  await pending.getByText("IDR 250,000.00").waitFor();
  await changeSite("decide");
  // This is 250,000 more than 1,250,000.50, the same starting balance that the e-wallet test
  // implies with 1,300,000.50 after paying 50,000. The promo code therefore adds nothing to the
  // expected amount.
  await page.getByText("IDR 1,500,000.50").waitFor();
  await pending.waitFor({ state: "hidden" });
});

test("an e-wallet deposit is paid on the payment gateway's page, and then the client shows the new balance", async () => {
  const { page } = await openSite({ player: "demo" });
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("group", { name: "zenpay88" }).getByRole("button", { name: "SENJA" }).tap();
  await page.getByRole("button", { name: "081290000001" }).tap();
  await page.getByLabel(texts.DepositAmount).fill("50000");
  await page.getByRole("checkbox").check();
  const opened = page.waitForEvent("popup");
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  const gateway = await opened;
  await gateway.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
  // The client shows the list of transfers, where the payment can be resumed.
  await page.getByRole("tab", { name: texts.MenuDirectTransfer, selected: true }).waitFor();

  await gateway.getByRole("button", { name: "I have paid" }).click();
  await gateway.getByRole("heading", { name: "Thank you" }).waitFor();
  await gateway.close();
  await fireVisibilityChange(page);
  await page.getByText("IDR 1,300,000.50").waitFor();
});

test("a payment page in an iframe can't access the client, and a cancelled order is listed as rejected", async () => {
  const { page } = await openSite({ player: "demo" });
  await page.getByRole("button", { name: texts.MenuFunds }).tap();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  await page.getByRole("group", { name: "pay24u" }).getByRole("button", { name: "OCEAN" }).tap();
  await page.getByLabel(texts.DepositAmount).fill("50000");
  await page.getByRole("checkbox").check();
  await page.getByRole("button", { name: texts.Deposit, exact: true }).tap();
  const frame = page.frameLocator("iframe");
  await frame.getByRole("heading", { name: "Pay IDR 50,000.00" }).waitFor();
  // A document with an opaque origin, such as one in a sandboxed iframe, reports the string
  // "null". Browsers treat it as cross-origin to the client, so it can't read the client's page.
  expect(await frame.locator("body").evaluate(() => self.origin)).toBe("null");
  await frame.getByRole("button", { name: "Cancel" }).press("Enter");
  await frame.getByRole("heading", { name: "Cancelled" }).waitFor();
  await page.getByRole("button", { name: texts.Close }).tap();
  await page.getByRole("dialog").waitFor({ state: "detached" });
  // Narrowed to the item with this amount, so that a rejected status elsewhere in the list doesn't
  // satisfy the check.
  const order = page.getByRole("listitem").filter({ hasText: "IDR 50,000.00" });
  await order.getByText(texts.Rejected).waitFor();
  await page.getByRole("tab", { name: texts.MenuDirectTransfer, selected: true }).waitFor();
});
