import { ContactIcon } from "~/controls/outside/ContactIcon";
import { contactLabel, openContactLink } from "~/controls/outside/contactLinks";
import { floatingContacts } from "~/controls/outside/offeredContacts";
import { closeMenus } from "~/core/goToPageKey";
import { useSiteState } from "~/core/siteState";
import { localised } from "~/core/texts/texts";
import styles from "./ContactChannels.module.css";

/** The quick ways to the site's people, one round button each. */
export function ContactChannels() {
  const site = useSiteState((s) => s.common);
  return floatingContacts(site).map((channel) => (
    <button
      key={channel}
      type="button"
      className={`readable ${styles.channel}`}
      aria-label={localised(contactLabel(channel))}
      onClick={() => {
        closeMenus();
        openContactLink(channel);
      }}
    >
      <ContactIcon channel={channel} />
    </button>
  ));
}
