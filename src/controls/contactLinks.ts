import { siteCommon } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { readText } from "~/platform/preferences";
import { openExternal } from "./openExternal";
import { showToast } from "./toast";

/** Before the site has answered, what it said last time counts. */
const channels = {
  LiveChatUrl: {
    value: () => siteCommon()?.settings.chatUrl ?? readText("live_chat_url"),
    link: (address: string) => (/^[a-z][a-z\d+.-]*:/i.test(address) ? address : `https://${address}`),
  },
  email: {
    value: () => siteCommon()?.contacts.email ?? readText("email"),
    link: (address: string) => `mailto:${encodeURIComponent(address).replace("%40", "@")}`,
  },
  whatsapp: {
    value: () => siteCommon()?.contacts.whatsapp ?? readText("whatsapp_number"),
    link: (number: string) => `https://api.whatsapp.com/send?phone=${encodeURIComponent(number)}`,
  },
};

export type ContactChannel = keyof typeof channels;

/** What the site has stored for a channel; nothing when it doesn't offer it. */
export const contactValue = (channel: ContactChannel): string | undefined => channels[channel].value();

/** Opens a channel outside the client. To be called in the tap itself. */
export const openContactLink = (channel: ContactChannel): void => {
  const value = contactValue(channel);
  if (value) void openExternal(channels[channel].link(value));
  else showToast(t("Contact information for {channel} is not available.", { channel }));
};
