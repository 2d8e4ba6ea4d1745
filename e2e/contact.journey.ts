import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { game, gameFrame, openCategory } from "./games.ts";
import { logIn, logOut } from "./login.ts";
import { filled, texts } from "./texts.ts";
import { repeatUntil } from "./waiting.ts";

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole("tab", { name });
const unread = (page: Page, count: number) =>
  page.getByRole("img", { name: filled("{count} unread", count) }).waitFor();
const confirm = (page: Page) => button(page, "OK").tap();

const openInbox = async (page: Page) => {
  await page.getByRole("button", { name: texts.MenuMemo }).tap();
};

/** The line on which notices come stands a moment after the client does. */
const hearNews = (page: Page, change: (setting: string) => Promise<void>) =>
  repeatUntil(page.getByText("News for everybody").last(), () => change("notice=4"));

test("a player searches his inbox, looks at a picture, marks and deletes; badge and counts agree", async () => {
  const { page } = await openSite({ player: "demo" });
  await unread(page, 3);
  await openInbox(page);
  await tab(page, "Inbox (3)").waitFor();

  const search = page.getByRole("searchbox", { name: texts.searchHere });
  await search.fill(" PICTURE ");
  await page.getByText("The picture for your account").tap();
  await button(page, "PHOTO.PNG").tap();
  await page.getByRole("dialog").getByRole("img", { name: "PHOTO.PNG" }).waitFor();
  await button(page, texts.Close).tap();
  await button(page, texts.punctuation).last().tap();
  await confirm(page);
  await tab(page, "Inbox (2)").waitFor();
  await unread(page, 2);

  await search.fill("");
  await page.getByRole("checkbox", { name: "Your deposit slip" }).tap();
  await button(page, texts.delete).first().tap();
  await confirm(page);
  await tab(page, "Inbox (1)").waitFor();
  await unread(page, 1);
  await page.getByText("Your deposit slip").waitFor({ state: "detached" });

  await page.getByText("New rates of the weekly cashback").tap();
  await page.getByRole("cell", { name: "IDR 10,000,000" }).waitFor();
  expect(await page.title()).toBe("Demo Site");

  await tab(page, "Announcements (2)").tap();
  await page.getByText("Ocean Bank is back").tap();
  await tab(page, "Announcements (1)").waitFor();
  await page.getByText("Thank you for your patience.").waitFor();
});

test("the next player finds no message, count or notice of the first", async () => {
  const { page, change } = await openSite({ player: "demo" });
  await unread(page, 3);
  await openInbox(page);
  await hearNews(page, change);
  await change("notice=1,4,3");
  await logOut(page);
  await logIn(page, "fresh");
  await page.getByText("IDR 0.00").first().waitFor();
  await openInbox(page);
  await page.getByText(texts.noDataMsg).waitFor();
  await tab(page, "Inbox (0)").waitFor();
  await tab(page, "Announcements (0)").waitFor();
  expect(await page.getByText(/unread|News for everybody/).count()).toBe(0);
});

test("a deposit is told over the game that is being played", async () => {
  const { page, change } = await openSite({ player: "demo" });
  await openCategory(page, texts.Casino);
  await game(page, "Golden Hall").tap();
  await gameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).waitFor();
  await hearNews(page, change);
  await change("deposit=250000");
  const notice = page.getByText("Your deposit of IDR 250,000.00 has arrived.");
  await notice.waitFor();
  const seen = await notice.evaluate((element) => {
    const { x, y } = element.getBoundingClientRect();
    const style = getComputedStyle(element);
    return [element.matches(":popover-open *"), style.pointerEvents, x > 0 && y > 0];
  });
  expect(seen).toEqual([true, "none", true]);
  await notice.waitFor({ state: "detached" });
});

test("a player hears of his money although the permit for his line got lost at first", async () => {
  const { page, address, change } = await openSite({
    player: "demo",
    settings: { garbage: "pusher/auth" },
    unopened: true,
  });
  await Promise.all([page.waitForResponse(/pusher\/auth/), page.goto(address)]);
  await change("garbage=");
  const notice = page.getByText("Your deposit of IDR 1,000.00 has arrived.").last();
  await repeatUntil(notice, () => change("deposit=1000"));
});

test("money that came while the line was broken is seen once it stands again", async () => {
  const { page, change } = await openSite({ player: "demo" });
  await hearNews(page, change);
  await page.getByText("IDR 1,250,000.50").first().waitFor();
  await change("down=1");
  await change("deposit=250000");
  await change("down=0");
  // Without this word of the device he would wait for his turn, up to a minute.
  await repeatUntil(page.getByText("IDR 1,500,000.50").first(), () =>
    page.evaluate(() => dispatchEvent(new Event("online"))),
  );
});

const captcha = (page: Page) => page.getByRole("textbox", { name: texts.CaptchaHint });

const complain = async (page: Page, code: string) => {
  await captcha(page).fill(code);
  await button(page, texts.Submit).tap();
};

test("a visitor complains, first with a wrong captcha; a lost answer costs him no word", async () => {
  const { page, change } = await openSite();
  await button(page, texts.Menu).tap();
  await button(page, texts.ComplaintForm).tap();
  await page.getByLabel(texts.ComplaintFormUsername).fill("Budi");
  await page.getByLabel(texts.ComplaintFormEmail).fill("budi+site@mail.online");
  await page.getByLabel(texts.ComplaintFormSubject).fill("Slow withdrawal");
  const message = page.getByRole("textbox", { name: texts.ComplaintFormMessage });
  await message.fill("It took a week.\nWhy?");

  await complain(page, "9999");
  await page.getByText(texts.CaptchaValidToast).waitFor();
  // Another picture is on its way.
  await expect.poll(() => captcha(page).inputValue()).toBe("");
  await change("garbage=submit-complainform");
  await complain(page, "2345");
  await page.getByText(texts.complaintOutcomeUnknown).waitFor();
  await confirm(page);
  expect(await message.inputValue()).toBe("It took a week.\nWhy?");
  await change("garbage=");
  await complain(page, "3456");
  await page.getByText("Thank you. We will answer soon.").waitFor();
  await confirm(page);
  await expect.poll(() => message.inputValue()).toBe("");
});

test("an inbox that can't be had says so, and comes at the next try", async () => {
  const { page } = await openSite({ player: "demo" });
  await page.route("**/memo", (route) => route.abort());
  await openInbox(page);
  await page.getByText(texts["Please check your network connectivity and try again"]).waitFor();
  await page.unroute("**/memo");
  await button(page, texts.Retry).tap();
  await tab(page, "Inbox (3)").waitFor();
});

test("every listed channel is a link with the address that it opens", async () => {
  const { page, change } = await openSite();
  await button(page, texts.Menu).tap();
  await button(page, texts.MenuContactUs).tap();
  await page.getByRole("heading", { name: texts.Contact }).waitFor();
  const links = await page.getByRole("main").getByRole("link").all();
  const addresses = await Promise.all(links.map((link) => link.getAttribute("href")));
  expect(addresses).toEqual([
    "https://chat.example/demo",
    "https://api.whatsapp.com/send?phone=6281200000001",
    "https://api.whatsapp.com/send?phone=6281200000002",
    "https://t.me/demo_site",
    "https://t.me/demo_site_group",
    "https://line.me/ti/p/~demo_site",
    "https://wechat.example/demo",
    "https://wechat.example/demo",
    "mailto:help@demo.example",
    "tel:+6281200000001",
    "skype:live:demo.site?chat",
    "viber://chat?number=6281200000001",
    "zalo://chat?number=6281200000001",
    "https://facebook.example/demo",
    "https://instagram.example/demo",
    "https://twitter.example/demo",
    "https://youtube.example/demo",
    "https://google.example/demo",
  ]);

  const quick = async () => {
    await button(page, texts.LiveChat).tap();
    const panel = page.getByRole("dialog", { name: texts.MenuContactUs });
    await panel.getByRole("link").first().waitFor();
    const names = await panel.getByRole("link").evaluateAll((all) => all.map((one) => one.ariaLabel));
    await page.keyboard.press("Escape");
    return names;
  };
  expect(await quick()).toEqual([
    texts["Live Chat"],
    "Whatsapp 6281200000001",
    "Whatsapp 6281200000002",
    "Telegram demo_site",
  ]);
  await change("currency=VND");
  await page.reload();
  expect(await quick()).toEqual([texts["Live Chat"], "Zalo 6281200000001", "Telegram demo_site"]);
});
