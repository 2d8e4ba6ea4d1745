import type { CommonViewData } from "~/core/records/commonViewData";
import type { ContactKey } from "~/core/records/contacts";
import { commonViewData } from "~/core/siteState";
import { localised, t } from "~/core/texts/texts";
import { readPreference } from "~/platform/preferences";
import { showToast } from "../toast";
import { openExternal } from "./openExternal";
import { startsWithHost } from "./siteHtmlUrls";

type Site = CommonViewData | undefined;
type Channel = {
  label: string;
  value: (site: Site) => string | undefined;
  link: (value: string, site: Site) => string;
};

/** Adds "https://" if there is no scheme. The ":8080" in "chat.example:8080" is a port. */
const addScheme = (url: string) => (/^[a-z][a-z\d+.-]*:(?!\d)/i.test(url) ? url : `https://${url}`);

/** Keeps a complete link, with or without "https://", because some sites store a link instead of a name or number. */
const keepFullLink = (link: (text: string) => string) => (text: string) =>
  // "demo.club" without "www." or a path is a name.
  /^[a-z]+:\/\//i.test(text) || (startsWithHost(text) && /^www\.|\//i.test(text))
    ? addScheme(text)
    : link(text);

const profileLink = (host: string) =>
  keepFullLink((name) => host + name.split("/").map(encodeURIComponent).join("/"));

const encodePhoneNumber = (text: string) => encodeURIComponent(text.replace(/[\s()-]/g, ""));

const siteValue = (key: ContactKey) => (site: Site) => site?.contacts[key];

/** Uses the value from the last visit until the site's data has loaded. */
const siteOrSavedValue = (key: ContactKey, preference: string) => (site: Site) =>
  site?.contacts[key] ?? readPreference(preference);

const whatsappLink = keepFullLink(
  (text) => `https://api.whatsapp.com/send?phone=${encodePhoneNumber(text.replace(/^\+/, ""))}`,
);
const telegramLink = (name: string) => profileLink("https://t.me/")(name.replace(/^@/, ""));
const weChatLink = (name: string, site: Site) => addScheme(site?.contacts.wechat_url ?? name);

const channels = {
  LiveChatUrl: {
    label: "LiveChat",
    value: (site) => site?.settings.chatUrl ?? readPreference("live_chat_url"),
    link: addScheme,
  },
  email: {
    label: "Email",
    value: siteOrSavedValue("email", "email"),
    link: (address) => `mailto:${encodeURIComponent(address).replace("%40", "@")}`,
  },
  phone: {
    label: "HotLine",
    value: siteValue("phone"),
    link: (text) => `tel:${encodePhoneNumber(text).replace("%2B", "+")}`,
  },
  skype: {
    label: "Skype",
    value: siteValue("skype"),
    link: (name) => `skype:${encodeURIComponent(name).replaceAll("%3A", ":")}?chat`,
  },
  line: { label: "Line", value: siteValue("line"), link: profileLink("https://line.me/ti/p/~") },
  wechat: { label: "WeChat", value: siteValue("wechat"), link: weChatLink },
  wechat_url: { label: "WeChat", value: siteValue("wechat_url"), link: addScheme },
  whatsapp: { label: "Whatsapp", value: siteOrSavedValue("whatsapp", "whatsapp_number"), link: whatsappLink },
  whatsapp_2: { label: "Whatsapp", value: siteValue("whatsapp_2"), link: whatsappLink },
  whatsapp_3: { label: "Whatsapp", value: siteValue("whatsapp_3"), link: whatsappLink },
  fb_url: { label: "Facebook", value: siteValue("fb_url"), link: addScheme },
  twitter_url: { label: "Twitter", value: siteValue("twitter_url"), link: addScheme },
  ig_url: { label: "instagram", value: siteValue("ig_url"), link: addScheme },
  google_url: { label: "Google", value: siteValue("google_url"), link: addScheme },
  YoutubeUrl: { label: "Youtube", value: siteValue("YoutubeUrl"), link: addScheme },
  TelegramName: { label: "Telegram", value: siteValue("TelegramName"), link: telegramLink },
  telegram_group_link: { label: "Telegram", value: siteValue("telegram_group_link"), link: telegramLink },
  Telegram: { label: "Telegram", value: siteValue("TelegramName"), link: telegramLink },
  Viber: {
    label: "Viber",
    value: siteValue("Viber"),
    link: keepFullLink((text) => `viber://chat?number=${encodePhoneNumber(text)}`),
  },
  Zalo: {
    label: "Zalo",
    value: siteValue("Zalo"),
    link: keepFullLink((text) => `zalo://chat?number=${encodePhoneNumber(text)}`),
  },
} satisfies Record<string, Channel>;

export type ContactChannel = keyof typeof channels;

export const contactChannels = Object.keys(channels) as ContactChannel[];

export const contactLabel = (channel: ContactChannel): string => channels[channel].label;

/** The site's value for a channel. `undefined` if the site doesn't offer the channel. */
export const contactValue = (channel: ContactChannel, site = commonViewData()): string | undefined =>
  channels[channel].value(site);

/** The text that players see. The live chat and Google pages have a label instead of their URL. */
export const displayedValue = (channel: ContactChannel): string | undefined => {
  if (channel === "LiveChatUrl") return t("Click here");
  return channel === "google_url" ? "Google" : contactValue(channel);
};

export const contactLink = (channel: ContactChannel, site = commonViewData()): string | undefined => {
  const { value, link }: Channel = channels[channel];
  const found = value(site);
  return found && link(found, site);
};

/** Opens a channel outside the client. Call this directly in the tap handler, otherwise browsers block the window. */
export const openContactLink = (channel: ContactChannel): void => {
  const link = contactLink(channel);
  if (link) void openExternal(link);
  else
    showToast(
      t("Contact information for {channel} is not available.", { channel: localised(contactLabel(channel)) }),
    );
};
