import { object, text, texts } from "./read";

/** The back office's keys for contact channels. The last two keys contain lists of the channels to show. */
const contactKeys = [
  "email",
  "phone",
  "skype",
  "line",
  "wechat_url",
  "wechat",
  "whatsapp",
  "whatsapp_2",
  "whatsapp_3",
  "fb_url",
  "twitter_url",
  "ig_url",
  "google_url",
  "YoutubeUrl",
  "TelegramName",
  "telegram_group_link",
  "Telegram",
  "Viber",
  "Zalo",
  "DisplayedColumns",
  "DisplayedColumns2",
] as const;

export type ContactKey = (typeof contactKeys)[number];
export type ContactChannels = Partial<Record<ContactKey, string>>;

/** Returns `undefined` for "not available", which some sites write for a missing channel. */
export const readContact = (value: unknown): string | undefined => {
  const found = text(value)?.trim();
  return found?.toLowerCase() === "not available" ? undefined : found || undefined;
};

export const readContacts = (value: unknown): ContactChannels => {
  const raw = object(value) ?? {};
  return Object.fromEntries(
    contactKeys.flatMap((key) => {
      const isList = key.startsWith("DisplayedColumns") && typeof raw[key] === "object";
      const found = readContact(isList ? texts(raw[key]).join() : raw[key]);
      return found ? [[key, found]] : [];
    }),
  );
};
