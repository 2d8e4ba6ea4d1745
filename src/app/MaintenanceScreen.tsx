/*
 * Shows the logo and two headings, each followed by a line of text that ends in the contact links
 * known for the site.
 */
import { Fragment } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { ContactLink } from "~/controls/outside/ContactLink";
import { type ContactChannel, contactLabel, contactValue } from "~/controls/outside/contactLinks";
import { localised, type TextKey, t } from "~/core/texts/texts";
import styles from "./MaintenanceScreen.module.css";
import { useSiteLogo } from "./siteBranding";

/** Shown while the site is closed. The only links are those for contacting the site. */
export function MaintenanceScreen() {
  const logo = useSiteLogo();
  return (
    <main className={styles.page}>
      {logo && <NetworkPicture className={styles.logo} url={logo} alt="" eager fallback={<span />} />}
      <p className={`readable ${styles.heading}`}>{t("maintenanceMsgHeader1")}</p>
      <ContactLine text="maintenanceMsg1" />
      <p className={`readable ${styles.heading}`}>{t("maintenanceMsgHeader2")}</p>
      <ContactLine text="maintenanceMsg2" />
    </main>
  );
}

/**
 * The order here is also the order of the links in each line.
 */
const channels: ContactChannel[] = ["LiveChatUrl", "email", "whatsapp"];

/** Shows nothing if no contact channel is known yet, which is possible on a first visit. */
function ContactLine({ text }: { text: TextKey }) {
  // The separator depends on the index among the offered channels, not among all of them. If only
  // `email` and `whatsapp` have a value, the line is the text, a space, the email link, "or" and
  // the WhatsApp link. The email link shows the value itself, the others show a label.
  const offered = channels.filter((channel) => contactValue(channel));
  if (offered.length === 0) return null;
  return (
    <p className={styles.line}>
      <span>{t(text)}</span>
      {offered.map((channel, index) => (
        <Fragment key={channel}>
          <span>{index > 0 ? ` ${t("or")} ` : " "}</span>
          <ContactLink channel={channel}>
            {channel === "email" ? contactValue(channel) : localised(contactLabel(channel))}
          </ContactLink>
        </Fragment>
      ))}
    </p>
  );
}
