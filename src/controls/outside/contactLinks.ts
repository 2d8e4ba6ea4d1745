import type { CommonViewData } from "~/core/records/commonViewData";
import type { ContactKey } from "~/core/records/contacts";
import { siteCommon } from "~/core/siteState";
import { localised, t } from "~/core/texts/texts";
import { readPreference } from "~/platform/preferences";
import { showToast } from "../toast";
import { openExternal } from "./openExternal";
import { beginsWithServer } from "./siteHtml";

type Site = CommonViewData | undefined;
type Channel = {
  label: string;
  value: (site: Site) => string | undefined;
  link: (value: string, site: Site) => string;
};

/** A port isn't a scheme: "chat.example:8080". */
const webAddress = (address: string) =>
  /^[a-z][a-z\d+.-]*:(?!\d)/i.test(address) ? address : `https://${address}`;

/** Some sites store a whole link where a name or a number is meant, with or without its "https://". */
const orWholeLink = (link: (text: string) => string) => (text: string) =>
  // "demo.club" alone is a name.
  /^[a-z]+:\/\//i.test(text) || (beginsWithServer(text) && /^www\.|\//i.test(text))
    ? webAddress(text)
    : link(text);

const pageOf = (host: string) =>
  orWholeLink((name) => host + name.split("/").map(encodeURIComponent).join("/"));

const number = (text: string) => encodeURIComponent(text.replace(/[\s()-]/g, ""));

const stored = (key: ContactKey) => (site: Site) => site?.contacts[key];

/** Before the site has answered, what it said last time counts. */
const remembered = (key: ContactKey, preference: string) => (site: Site) =>
  site?.contacts[key] ?? readPreference(preference);

const whatsapp = orWholeLink(
  (text) => `https://api.whatsapp.com/send?phone=${number(text.replace(/^\+/, ""))}`,
);
const telegram = (name: string) => pageOf("https://t.me/")(name.replace(/^@/, ""));
const weChat = (name: string, site: Site) => webAddress(site?.contacts.wechat_url ?? name);

const channels = {
  LiveChatUrl: {
    label: "LiveChat",
    value: (site) => site?.settings.chatUrl ?? readPreference("live_chat_url"),
    link: webAddress,
  },
  email: {
    label: "Email",
    value: remembered("email", "email"),
    link: (address) => `mailto:${encodeURIComponent(address).replace("%40", "@")}`,
  },
  phone: {
    label: "HotLine",
    value: stored("phone"),
    link: (text) => `tel:${number(text).replace("%2B", "+")}`,
  },
  skype: {
    label: "Skype",
    value: stored("skype"),
    link: (name) => `skype:${encodeURIComponent(name).replaceAll("%3A", ":")}?chat`,
  },
  line: { label: "Line", value: stored("line"), link: pageOf("https://line.me/ti/p/~") },
  wechat: { label: "WeChat", value: stored("wechat"), link: weChat },
  wechat_url: { label: "WeChat", value: stored("wechat_url"), link: webAddress },
  whatsapp: { label: "Whatsapp", value: remembered("whatsapp", "whatsapp_number"), link: whatsapp },
  whatsapp_2: { label: "Whatsapp", value: stored("whatsapp_2"), link: whatsapp },
  whatsapp_3: { label: "Whatsapp", value: stored("whatsapp_3"), link: whatsapp },
  fb_url: { label: "Facebook", value: stored("fb_url"), link: webAddress },
  twitter_url: { label: "Twitter", value: stored("twitter_url"), link: webAddress },
  ig_url: { label: "instagram", value: stored("ig_url"), link: webAddress },
  google_url: { label: "Google", value: stored("google_url"), link: webAddress },
  YoutubeUrl: { label: "Youtube", value: stored("YoutubeUrl"), link: webAddress },
  TelegramName: { label: "Telegram", value: stored("TelegramName"), link: telegram },
  telegram_group_link: { label: "Telegram", value: stored("telegram_group_link"), link: telegram },
  Telegram: { label: "Telegram", value: stored("TelegramName"), link: telegram },
  Viber: {
    label: "Viber",
    value: stored("Viber"),
    link: orWholeLink((text) => `viber://chat?number=${number(text)}`),
  },
  Zalo: {
    label: "Zalo",
    value: stored("Zalo"),
    link: orWholeLink((text) => `zalo://chat?number=${number(text)}`),
  },
} satisfies Record<string, Channel>;

export type ContactChannel = keyof typeof channels;

export const contactChannels = Object.keys(channels) as ContactChannel[];

export const contactLabel = (channel: ContactChannel): string => channels[channel].label;

/** What the site has stored for a channel; nothing when it doesn't offer it. */
export const contactValue = (channel: ContactChannel, site = siteCommon()): string | undefined =>
  channels[channel].value(site);

/** What a player reads of it: addresses of the live chat and of a search engine's pages tell him nothing. */
export const shownValue = (channel: ContactChannel): string | undefined => {
  if (channel === "LiveChatUrl") return t("Click here");
  return channel === "google_url" ? "Google" : contactValue(channel);
};

/** The address that opens a channel. */
export const contactLink = (channel: ContactChannel, site = siteCommon()): string | undefined => {
  const { value, link }: Channel = channels[channel];
  const found = value(site);
  return found && link(found, site);
};

/** Opens a channel outside the client. To be called in the tap itself. */
export const openContactLink = (channel: ContactChannel): void => {
  const link = contactLink(channel);
  if (link) void openExternal(link);
  else
    showToast(
      t("Contact information for {channel} is not available.", { channel: localised(contactLabel(channel)) }),
    );
};
