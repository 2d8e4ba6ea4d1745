/*
 * Tests how the site and its players reach each other: messages, live notifications, the complaint
 * form and contact links. Each test opens its own demo site, finds elements mostly by their
 * accessible names, and may use changeSite to send notifications or simulate faults. Notifications
 * need an open connection, so tests repeat one until it shows before they rely on later ones.
 * Checks with count look at the page only once and therefore come after a wait for something
 * visible.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSite } from "./browser.ts";
import { getGameButton, getGameFrame, openCategory } from "./games.ts";
import { logIn, logOut } from "./login.ts";
import { fillText, texts } from "./texts.ts";
import { repeatUntil } from "./waiting.ts";

const getButton = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
/**
 * The unread count is part of a tab's name, so waiting for "Inbox (2)" also waits for the new
 * count.
 */
const getTab = (page: Page, name: string) => page.getByRole("tab", { name });
const waitForUnread = (page: Page, count: number) =>
  page.getByRole("img", { name: fillText("{count} unread", count) }).waitFor();
const confirmDialog = (page: Page) => getButton(page, "OK").tap();

const openInbox = async (page: Page) => {
  await page.getByRole("button", { name: texts.MenuMemo }).tap();
};

/** Sends a notification until it is shown, because the connection for notifications opens shortly after the client. */
const waitForNotifications = (page: Page, changeSite: (setting: string) => Promise<void>) =>
  repeatUntil(page.getByText("News for everybody").last(), () => changeSite("notice=4"));

test("reading and deleting messages updates the unread count in the tabs and in the menu", async () => {
  const { page } = await openSite({ player: "demo" });
  await waitForUnread(page, 3);
  await openInbox(page);
  await getTab(page, "Inbox (3)").waitFor();

  const search = page.getByRole("searchbox", { name: texts.searchHere });
  // The capitals and the spaces show that the search ignores case and surrounding blanks.
  await search.fill(" PICTURE ");
  await page.getByText("The picture for your account").tap();
  await getButton(page, "PHOTO.PNG").tap();
  await page.getByRole("dialog").getByRole("img", { name: "PHOTO.PNG" }).waitFor();
  await getButton(page, texts.Close).tap();
  await getButton(page, texts.punctuation).last().tap();
  await confirmDialog(page);
  // Opening and then deleting the same message lowers the count only once, from 3 to 2.
  await getTab(page, "Inbox (2)").waitFor();
  await waitForUnread(page, 2);

  // Emptying the search brings back the messages that it had filtered out.
  await search.fill("");
  await page.getByRole("checkbox", { name: "Your deposit slip" }).tap();
  await getButton(page, texts.delete).first().tap();
  await confirmDialog(page);
  await getTab(page, "Inbox (1)").waitFor();
  await waitForUnread(page, 1);
  await page.getByText("Your deposit slip").waitFor({ state: "detached" });

  await page.getByText("New rates of the weekly cashback").tap();
  await page.getByRole("cell", { name: "IDR 10,000,000" }).waitFor();
  // The title must stay the site's own while the content of a message is on show.
  expect(await page.title()).toBe("Demo Site");

  await getTab(page, "Announcements (2)").tap();
  await page.getByText("Ocean Bank is back").tap();
  await getTab(page, "Announcements (1)").waitFor();
  await page.getByText("Thank you for your patience.").waitFor();
});

test("after a logout, the next player doesn't see the previous player's messages, unread counts or notifications", async () => {
  const { page, changeSite } = await openSite({ player: "demo" });
  await waitForUnread(page, 3);
  await openInbox(page);
  await waitForNotifications(page, changeSite);
  // Sent once the connection is known to work, so that the first player has fresh notifications
  // for the logout to remove.
  await changeSite("notice=1,4,3");
  await logOut(page);
  await logIn(page, "fresh");
  // The fresh player's balance of zero shows that the new login has taken effect before the inbox
  // is opened.
  await page.getByText("IDR 0.00").first().waitFor();
  await openInbox(page);
  await page.getByText(texts.noDataMsg).waitFor();
  await getTab(page, "Inbox (0)").waitFor();
  await getTab(page, "Announcements (0)").waitFor();
  // Comes last, because it would also find nothing while the inbox is still loading.
  expect(await page.getByText(/unread|News for everybody/).count()).toBe(0);
});

test("a notification about a deposit is shown above an open game and doesn't block taps", async () => {
  const { page, changeSite } = await openSite({ player: "demo" });
  await openCategory(page, texts.Casino);
  await getGameButton(page, "Golden Hall").tap();
  // This button is inside the game, so the game has loaded before the notification is sent.
  await getGameFrame(page, "Golden Hall").getByRole("button", { name: "Spin" }).waitFor();
  await waitForNotifications(page, changeSite);
  await changeSite("deposit=250000");
  const notice = page.getByText("Your deposit of IDR 250,000.00 has arrived.");
  await notice.waitFor();
  // Reads everything in one call, because the notice disappears by itself. It must be inside an
  // open popover, which the browser draws above the game, must let taps through, and must not
  // start beyond the left or top edge.
  const state = await notice.evaluate((element) => {
    const { x, y } = element.getBoundingClientRect();
    const style = getComputedStyle(element);
    return [element.matches(":popover-open *"), style.pointerEvents, x > 0 && y > 0];
  });
  expect(state).toEqual([true, "none", true]);
  await notice.waitFor({ state: "detached" });
});

test("deposit notifications still arrive if the first authorisation of their channel fails", async () => {
  const { page, address, changeSite } = await openSite({
    player: "demo",
    settings: { garbage: "pusher/auth" },
    blank: true,
  });
  // The wait for the authorisation starts together with the navigation, because one that started
  // after goto could miss the response.
  await Promise.all([page.waitForResponse(/pusher\/auth/), page.goto(address)]);
  await changeSite("garbage=");
  const notice = page.getByText("Your deposit of IDR 1,000.00 has arrived.").last();
  // A deposit that is sent before the channel is authorised may not be shown, so it is repeated.
  // Several notices can then be visible at once, hence the last one above.
  await repeatUntil(notice, () => changeSite("deposit=1000"));
});

test("a deposit that arrived while the connection was lost is in the balance after reconnecting", async () => {
  const { page, changeSite } = await openSite({ player: "demo" });
  // The connection must be open first, or there would be nothing to lose below.
  await waitForNotifications(page, changeSite);
  await page.getByText("IDR 1,250,000.50").first().waitFor();
  await changeSite("down=1");
  // Sent only once, so that the sum is certain: 1,250,000.50 + 250,000 = 1,500,000.50. Only the
  // online event is repeated below.
  await changeSite("deposit=250000");
  await changeSite("down=0");
  // This event ends the retry delay, which can be up to a minute.
  await repeatUntil(page.getByText("IDR 1,500,000.50").first(), () =>
    page.evaluate(() => dispatchEvent(new Event("online"))),
  );
});

const getCaptchaField = (page: Page) => page.getByRole("textbox", { name: texts.CaptchaHint });

const submitComplaint = async (page: Page, code: string) => {
  await getCaptchaField(page).fill(code);
  await getButton(page, texts.Submit).tap();
};

test("a guest's complaint keeps its text after a wrong captcha and after an invalid response", async () => {
  const { page, changeSite } = await openSite();
  await getButton(page, texts.Menu).tap();
  await getButton(page, texts.ComplaintForm).tap();
  await page.getByLabel(texts.ComplaintFormUsername).fill("Budi");
  await page.getByLabel(texts.ComplaintFormEmail).fill("budi+site@mail.online");
  await page.getByLabel(texts.ComplaintFormSubject).fill("Slow withdrawal");
  const message = page.getByRole("textbox", { name: texts.ComplaintFormMessage });
  await message.fill("It took a week.\nWhy?");

  await submitComplaint(page, "9999");
  await page.getByText(texts.CaptchaValidToast).waitFor();
  // The field is emptied when a new captcha is loaded.
  await expect.poll(() => getCaptchaField(page).inputValue()).toBe("");
  // With an unusable response, the client can't know whether the complaint has arrived. It must
  // say so and keep the text for another attempt.
  await changeSite("garbage=submit-complainform");
  await submitComplaint(page, "2345");
  await page.getByText(texts.complaintOutcomeUnknown).waitFor();
  await confirmDialog(page);
  expect(await message.inputValue()).toBe("It took a week.\nWhy?");
  await changeSite("garbage=");
  await submitComplaint(page, "3456");
  await page.getByText("Thank you. We will answer soon.").waitFor();
  await confirmDialog(page);
  // Only a confirmed success clears the text. This is polled, because it may happen a moment after
  // the dialog closes.
  await expect.poll(() => message.inputValue()).toBe("");
});

test("an inbox that can't be loaded shows an error, and loads after Retry", async () => {
  const { page } = await openSite({ player: "demo" });
  // Set before the inbox is opened, so that its first request fails. Removing the route later
  // needs the same pattern.
  await page.route("**/memo", (route) => route.abort());
  await openInbox(page);
  await page.getByText(texts["Please check your network connectivity and try again"]).waitFor();
  await page.unroute("**/memo");
  await getButton(page, texts.Retry).tap();
  await getTab(page, "Inbox (3)").waitFor();
});

test("the contact page and the quick menu link to the site's contact channels", async () => {
  const { page, changeSite } = await openSite();
  await getButton(page, texts.Menu).tap();
  await getButton(page, texts.MenuContactUs).tap();
  await page.getByRole("heading", { name: texts.Contact }).waitFor();
  // all() doesn't wait for links, so the heading has to be there first. Links outside the main
  // element are left out.
  const links = await page.getByRole("main").getByRole("link").all();
  const addresses = await Promise.all(links.map((link) => link.getAttribute("href")));
  // The whole list is compared, so the order counts and so does the address that appears twice.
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

  const readQuickChannels = async () => {
    await getButton(page, texts.LiveChat).tap();
    const panel = page.getByRole("dialog", { name: texts.MenuContactUs });
    // evaluateAll doesn't wait either, so a panel that is still empty would give an empty list.
    await panel.getByRole("link").first().waitFor();
    const names = await panel.getByRole("link").evaluateAll((all) => all.map((one) => one.ariaLabel));
    await page.keyboard.press("Escape");
    return names;
  };
  expect(await readQuickChannels()).toEqual([
    texts["Live Chat"],
    "Whatsapp 6281200000001",
    "Whatsapp 6281200000002",
    "Telegram demo_site",
  ]);
  // The new currency is in effect after the reload. For VND, the panel offers Zalo in place of the
  // two WhatsApp numbers.
  await changeSite("currency=VND");
  await page.reload();
  expect(await readQuickChannels()).toEqual([texts["Live Chat"], "Zalo 6281200000001", "Telegram demo_site"]);
});
