/*
 * Draws the icon of a contact channel from a fixed table, in which several channels share an icon.
 * The table is a `Record` over `ContactChannel`, so a channel added to that type without an icon
 * fails the type check.
 */
import type { IconType } from "react-icons";
import {
  FaFacebook,
  FaGoogle,
  FaInstagram,
  FaLine,
  FaSkype,
  FaTelegram,
  FaTwitter,
  FaViber,
  FaWeixin,
  FaWhatsapp,
  FaYoutube,
} from "react-icons/fa6";
import { MdEmail, MdPhone, MdSupportAgent } from "react-icons/md";
import { SiZalo } from "react-icons/si";
import type { ContactChannel } from "./contactLinks";

const icons: Record<ContactChannel, IconType> = {
  LiveChatUrl: MdSupportAgent,
  email: MdEmail,
  phone: MdPhone,
  skype: FaSkype,
  line: FaLine,
  wechat: FaWeixin,
  wechat_url: FaWeixin,
  whatsapp: FaWhatsapp,
  whatsapp_2: FaWhatsapp,
  whatsapp_3: FaWhatsapp,
  fb_url: FaFacebook,
  twitter_url: FaTwitter,
  ig_url: FaInstagram,
  google_url: FaGoogle,
  YoutubeUrl: FaYoutube,
  TelegramName: FaTelegram,
  telegram_group_link: FaTelegram,
  Telegram: FaTelegram,
  Viber: FaViber,
  Zalo: SiZalo,
};

export function ContactIcon({ channel }: { channel: ContactChannel }) {
  const Icon = icons[channel];
  // Screen readers skip the icon, so the channel's name has to come from the text or label around
  // it.
  return <Icon aria-hidden="true" />;
}
