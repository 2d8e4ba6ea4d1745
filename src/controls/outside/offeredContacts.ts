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
  // No channel of its own, but the address that "wechat" opens.
  wechat_url: () => false,
  telegram_group_link: () => false,
};

/** The channels that a list names, in its order, each once. */
const channelsOf = (list = ""): ContactChannel[] => [
  ...new Set(list.split(",").flatMap((name) => names.get(name.trim().toLowerCase()) ?? [])),
];

/** The channels of the home page. Some layouts begin with the live chat, listed or not. */
export const homeContacts = (site: CommonViewData, { chatFirst = false } = {}): ContactChannel[] =>
  channelsOf(`${chatFirst ? "LiveChatUrl," : ""}${site.contacts.DisplayedColumns2 ?? ""}`).filter(
    (channel) => {
      const more = homeNeeds[channel];
      return contactValue(channel, site) && (!more || more(site));
    },
  );

/** All that the site lists, in its own order. */
export const listedContacts = (site: CommonViewData | undefined): ContactChannel[] =>
  channelsOf(site?.contacts.DisplayedColumns).filter((channel) => contactValue(channel, site));

/** The few channels that are always at hand, in this order; some only where their currency is paid. */
const quickContacts: [ContactChannel, currency?: string][] = [
  ["LiveChatUrl"],
  ["Zalo", "vnd"],
  ["whatsapp", "idr"],
  ["whatsapp_2", "idr"],
  ["whatsapp_3", "idr"],
  ["TelegramName"],
];

/** Live chat is offered to everybody, the others where the site lists them. */
export const floatingContacts = (site: CommonViewData | undefined): ContactChannel[] => {
  const offered = listedContacts(site);
  if (contactValue("LiveChatUrl", site)) offered.push("LiveChatUrl");
  const siteCurrency = site?.settings.currencyCode?.toLowerCase();
  return quickContacts
    .filter(([channel, currency]) => offered.includes(channel) && (!currency || currency === siteCurrency))
    .map(([channel]) => channel);
};
