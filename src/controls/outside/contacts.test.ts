/*
 * Covers the path from the site's raw contact records to what a tap opens. One part turns a stored
 * value into a link, the other turns the site's comma-separated lists into the channels on the
 * home page, in the quick menu and on the contact page. Each record passes through
 * `readCommonViewData` first, so its clean-up of raw values is tested as well.
 */
import { expect, test } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { type ContactChannel, contactLink } from "./contactLinks";
import { homeContacts, listedContacts, quickContacts } from "./offeredContacts";

const site = (contacts: object, settings: object = {}) =>
  readCommonViewData({ babysite_cs_contacts: contacts, website_settings: settings });

test.each<[ContactChannel, string, string]>([
  ["email", "help+1@a.example?x", "mailto:help%2B1@a.example%3Fx"],
  ["phone", "+62 (812) 000-1", "tel:+628120001"],
  ["skype", "live:demo", "skype:live:demo?chat"],
  ["line", "a&b", "https://line.me/ti/p/~a%26b"],
  ["line", "demo.club", "https://line.me/ti/p/~demo.club"],
  ["whatsapp_2", "+62 812&x=1", "https://api.whatsapp.com/send?phone=62812%26x%3D1"],
  ["TelegramName", "@demo", "https://t.me/demo"],
  ["telegram_group_link", "https://t.me/+abc", "https://t.me/+abc"],
  ["TelegramName", "t.me/demo", "https://t.me/demo"],
  ["whatsapp", "https://wa.me/62812", "https://wa.me/62812"],
  ["Viber", "62812", "viber://chat?number=62812"],
  ["Viber", "viber://chat?number=%2B62812", "viber://chat?number=%2B62812"],
  ["Zalo", "zalo.me/84812", "https://zalo.me/84812"],
  ["fb_url", "pages.example/demo?a=1&b=2", "https://pages.example/demo?a=1&b=2"],
  ["fb_url", "https://pages.example/demo", "https://pages.example/demo"],
  ["YoutubeUrl", "pages.example:8080/demo", "https://pages.example:8080/demo"],
])("the contact channel %s with the value %j opens %j", (channel, value, link) => {
  // The channel doubles as the key of the contact record, so this table can't cover "LiveChatUrl",
  // which is read from the settings, or "Telegram", which reads `TelegramName`.
  expect(contactLink(channel, site({ [channel]: value }))).toBe(link);
});

// The name "demo" is needed although it isn't in the link, because `contactLink` returns nothing
// for a channel without a value.
test("the WeChat contact opens the site's `wechat_url`", () => {
  expect(contactLink("wechat", site({ wechat: "demo", wechat_url: "a.example/demo" }))).toBe(
    "https://a.example/demo",
  );
});

/**
 * "Not Available" has to count as no value, since the lists below expect "line" to be dropped.
 */
const all = {
  email: "a@b.example",
  whatsapp: 62812,
  whatsapp_2: "62813",
  TelegramName: "demo",
  Zalo: "84",
  Viber: "62",
  YoutubeUrl: "a.example",
  wechat: "demo",
  telegram_group_link: "group",
  line: "Not Available",
};
const chat = { chatUrl: "chat.example", chatLicence: "7" };

// "Telegram" is a channel of its own, but the later alias in `channelsByName` replaces its entry,
// so it merges with "TelegramName".
test.each([
  ["mixed letter case and spaces", " WhatsApp ,YOUTUBEURL,viber", "whatsapp,YoutubeUrl,Viber", chat],
  ["aliases and duplicates", "e-mail,Telegram,TelegramName,email", "email,TelegramName", chat],
  ["unknown channels and channels without a value", "skype,,fax,line,telegram_group_link,Zalo", "Zalo", chat],
  ["WeChat, which has no URL", "wechat,email", "email", chat],
  ["a live chat without a licence", "LiveChatUrl,email", "email", { chatUrl: "chat.example" }],
  ["a live chat", "email,LiveChatUrl", "email,LiveChatUrl", chat],
  ["names in an array", ["email", "Zalo"], "email,Zalo", chat],
])("a contact list with %s, %j, shows %s on the home page", (_, DisplayedColumns2, offered, settings) => {
  expect(homeContacts(site({ ...all, DisplayedColumns2 }, settings)).join()).toBe(offered);
});

test("`chatFirst` puts the live chat first, if the site has one, and shows it only once", () => {
  const first = (list: string, settings: object) =>
    homeContacts(site({ ...all, DisplayedColumns2: list }, settings), { chatFirst: true });
  expect(first("email,LiveChatUrl", chat)).toEqual(["LiveChatUrl", "email"]);
  expect(first("", chat)).toEqual(["LiveChatUrl"]);
  // The live chat is still put in front here, then filtered out for lack of a value. This relies
  // on no live chat URL being saved in the preferences.
  expect(first("email", {})).toEqual(["email"]);
});

// The order comes from the menu, not from the site's list. For "IDR", Zalo is left out because it
// needs "vnd", and Viber because the menu doesn't have it.
test.each([
  ["IDR", "telegramname, ZALO,whatsapp_2 , WhatsApp,viber", "LiveChatUrl,whatsapp,whatsapp_2,TelegramName"],
  ["vnd", "whatsapp,Zalo,Telegram", "LiveChatUrl,Zalo,TelegramName"],
])(
  "for the currency %s and the site's list %j, the quick contacts are %s",
  (currencyCode, DisplayedColumns, offered) => {
    expect(quickContacts(site({ ...all, DisplayedColumns }, { ...chat, currencyCode })).join()).toBe(offered);
  },
);

test.each([
  ["currency", null, "whatsapp,Zalo"],
  ["list of contacts", "IDR", null],
])("if the site has no %s, the only quick contact is the live chat", (_, currencyCode, DisplayedColumns) => {
  expect(quickContacts(site({ ...all, DisplayedColumns }, { ...chat, currencyCode })).join()).toBe(
    "LiveChatUrl",
  );
});

// The Telegram group appears here but not on the home page, because `homeRequirements` applies
// only there.
test("the contact page shows every listed channel that has a value, in the site's order", () => {
  const DisplayedColumns = "Zalo, fax,telegram_group_link,SKYPE,Telegram,TelegramName,LiveChatUrl, Email";
  expect(listedContacts(site({ ...all, DisplayedColumns })).join()).toBe(
    "Zalo,telegram_group_link,TelegramName,email",
  );
});
