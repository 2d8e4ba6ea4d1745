import type { CommonViewData } from "~/core/records/commonViewData";
import { type ContactChannel, contactChannels, contactValue } from "./contactLinks";

/** Sites write the names of their channels by hand, and two of them in two ways. */
const names = new Map<string, ContactChannel>([
  ...contactChannels.map((channel) => [channel.toLowerCase(), channel] as const),
  ["e-mail", "email"],
  ["telegram", "TelegramName"],
]);

/** What else the home page asks for before it offers a channel. */
const homeNeeds: Partial<Record<ContactChannel, (site: CommonViewData) => unknown>> = {
  LiveChatUrl: ({ settings }) => settings.chatLicence,
  wechat: ({ contacts }) => contacts.wechat_url,
  // Part of the one above.
  wechat_url: () => false,
  telegram_group_link: () => false,
};

/** The channels of the home page, in the site's order, each once. Some layouts begin with the live chat, listed or not. */
export const homeContacts = (site: CommonViewData, { chatFirst = false } = {}): ContactChannel[] => {
  const listed = `${chatFirst ? "LiveChatUrl," : ""}${site.contacts.DisplayedColumns2 ?? ""}`;
  const found = listed.split(",").flatMap((name) => names.get(name.trim().toLowerCase()) ?? []);
  return [...new Set(found)].filter((channel) => {
    const more = homeNeeds[channel];
    return contactValue(channel, site) && (!more || more(site));
  });
};

/** The few channels that are always at hand, in this order; some only where their currency is paid. */
const quickContacts: { channel: ContactChannel; listedAs: string[]; currency?: string }[] = [
  { channel: "Zalo", listedAs: ["zalo"], currency: "vnd" },
  { channel: "whatsapp", listedAs: ["whatsapp"], currency: "idr" },
  { channel: "whatsapp_2", listedAs: ["whatsapp_2"], currency: "idr" },
  { channel: "whatsapp_3", listedAs: ["whatsapp_3"], currency: "idr" },
  { channel: "TelegramName", listedAs: ["telegramname", "telegram"] },
];

/** Live chat is offered to everybody, the others where the site lists them. */
export const floatingContacts = (site: CommonViewData | undefined): ContactChannel[] => {
  const listed = site?.contacts.DisplayedColumns?.toLowerCase().split(",") ?? [];
  const siteCurrency = site?.settings.currencyCode?.toLowerCase();
  const others = quickContacts.filter(
    ({ listedAs, currency }) =>
      listedAs.some((name) => listed.includes(name)) && (!currency || currency === siteCurrency),
  );
  return ["LiveChatUrl" as const, ...others.map(({ channel }) => channel)].filter((channel) =>
    contactValue(channel, site),
  );
};
