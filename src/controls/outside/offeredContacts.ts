import type { CommonViewData } from "~/core/records/commonViewData";
import { type ContactChannel, contactChannels, contactValue } from "./contactLinks";

/** Channels by their lower-case names, because sites enter the names by hand. Two channels have a second name. */
const channelsByName = new Map<string, ContactChannel>([
  ...contactChannels.map((channel) => [channel.toLowerCase(), channel] as const),
  ["e-mail", "email"],
  ["telegram", "TelegramName"],
]);

const homeRequirements: Partial<Record<ContactChannel, (site: CommonViewData) => unknown>> = {
  LiveChatUrl: ({ settings }) => settings.chatLicence,
  wechat: ({ contacts }) => contacts.wechat_url,
  // Not shown separately on the home page, because "wechat" opens this URL.
  wechat_url: () => false,
  telegram_group_link: () => false,
};

/** The channels in a comma-separated list, in its order and without duplicates. */
const parseChannels = (list = ""): ContactChannel[] => [
  ...new Set(list.split(",").flatMap((name) => channelsByName.get(name.trim().toLowerCase()) ?? [])),
];

/** The channels on the home page. Some layouts start with the live chat, even if it isn't listed. */
export const homeContacts = (site: CommonViewData, { chatFirst = false } = {}): ContactChannel[] =>
  parseChannels(`${chatFirst ? "LiveChatUrl," : ""}${site.contacts.DisplayedColumns2 ?? ""}`).filter(
    (channel) => {
      const isAvailable = homeRequirements[channel];
      return contactValue(channel, site) && (!isAvailable || isAvailable(site));
    },
  );

/** The channels that the site lists and has a value for, in the site's order. */
export const listedContacts = (site: CommonViewData | undefined): ContactChannel[] =>
  parseChannels(site?.contacts.DisplayedColumns).filter((channel) => contactValue(channel, site));

/** Channels of the quick contact menu, in this order. Some are only for sites with a certain currency. */
const quickContactChannels: [ContactChannel, currency?: string][] = [
  ["LiveChatUrl"],
  ["Zalo", "vnd"],
  ["whatsapp", "idr"],
  ["whatsapp_2", "idr"],
  ["whatsapp_3", "idr"],
  ["TelegramName"],
];

/** The live chat is always included if the site has one, the others only if the site lists them. */
export const quickContacts = (site: CommonViewData | undefined): ContactChannel[] => {
  const offered = listedContacts(site);
  if (contactValue("LiveChatUrl", site)) offered.push("LiveChatUrl");
  const siteCurrency = site?.settings.currencyCode?.toLowerCase();
  return quickContactChannels
    .filter(([channel, currency]) => offered.includes(channel) && (!currency || currency === siteCurrency))
    .map(([channel]) => channel);
};
