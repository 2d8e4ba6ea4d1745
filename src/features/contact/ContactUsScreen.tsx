/*
 * Builds the page from the site state that all screens share: a title, one sentence and, if at
 * least one channel is listed, a list of links. The channel value alone drives each entry, because
 * the link, the icon, the hidden label and the visible text are all looked up from it.
 */
import { ContactIcon } from "~/controls/outside/ContactIcon";
import { ContactLink } from "~/controls/outside/ContactLink";
import { contactLabel, displayedValue } from "~/controls/outside/contactLinks";
import { listedContacts } from "~/controls/outside/offeredContacts";
import { useSiteState } from "~/core/siteState";
import { localised, t } from "~/core/texts/texts";
import styles from "./ContactUsScreen.module.css";

/** Lists the site's contact channels, in the order that the site has configured. */
export function ContactUsScreen() {
  // The screen renders again when `common` changes. An empty list switches the sentence and leaves
  // out the `ul`.
  const channels = listedContacts(useSiteState((s) => s.common));
  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("Contact")}</h1>
      <p className={`readable ${styles.text}`}>
        {t(channels.length > 0 ? "ContactUsMsgNew" : "This site offers no contact channels yet.")}
      </p>
      {channels.length > 0 && (
        <ul className={styles.channels}>
          {channels.map((channel) => (
            <li key={channel}>
              <ContactLink channel={channel} className={`readable ${styles.channel}`}>
                <ContactIcon channel={channel} />
                <span className="visually-hidden">{localised(contactLabel(channel))}</span>
                <span className={`one-line ${styles.value}`}>{displayedValue(channel)}</span>
              </ContactLink>
            </li>
          ))}
        </ul>
      )}
    </div>
  );
}
