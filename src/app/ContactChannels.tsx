import { ContactIcon } from "~/controls/outside/ContactIcon";
import { ContactLink } from "~/controls/outside/ContactLink";
import { type ContactChannel, contactLabel, contactValue } from "~/controls/outside/contactLinks";
import { quickContacts } from "~/controls/outside/offeredContacts";
import { closeMenus } from "~/core/goToPageKey";
import { useSiteState } from "~/core/siteState";
import { localised } from "~/core/texts/texts";
import styles from "./ContactChannels.module.css";

/** Includes the channel's value, such as a phone number, because several channels may have the same label. */
const accessibleName = (channel: ContactChannel) => {
  const label = localised(contactLabel(channel));
  return channel === "LiveChatUrl" ? label : `${label} ${contactValue(channel)}`;
};

/** Contact channels for quick access, one round button each. */
export function ContactChannels() {
  const site = useSiteState((s) => s.common);
  return quickContacts(site).map((channel) => (
    <ContactLink
      key={channel}
      channel={channel}
      className={`readable ${styles.channel}`}
      aria-label={accessibleName(channel)}
      onClick={closeMenus}
    >
      <ContactIcon channel={channel} />
    </ContactLink>
  ));
}
