import { Fragment } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { ContactLink } from "~/controls/outside/ContactLink";
import { type ContactChannel, contactLabel, contactValue } from "~/controls/outside/contactLinks";
import { localised, type TextKey, t } from "~/core/texts/texts";
import styles from "./MaintenanceScreen.module.css";
import { useSiteLogo } from "./siteLook";

/** The site is closed: whom to ask, and nothing else. */
export function MaintenanceScreen() {
  const logo = useSiteLogo();
  return (
    <main className={styles.page}>
      {logo && <NetworkPicture className={styles.logo} address={logo} alt="" eager failed={<span />} />}
      <p className={`readable ${styles.heading}`}>{t("maintenanceMsgHeader1")}</p>
      <ContactLine text="maintenanceMsg1" />
      <p className={`readable ${styles.heading}`}>{t("maintenanceMsgHeader2")}</p>
      <ContactLine text="maintenanceMsg2" />
    </main>
  );
}

const channels: ContactChannel[] = ["LiveChatUrl", "email", "whatsapp"];

/** On a first visit the site may not have told yet how it is reached. */
function ContactLine({ text }: { text: TextKey }) {
  const offered = channels.filter((channel) => contactValue(channel));
  if (offered.length === 0) return null;
  return (
    <p className={styles.line}>
      <span>{t(text)}</span>
      {offered.map((channel, place) => (
        <Fragment key={channel}>
          <span>{place > 0 ? ` ${t("or")} ` : " "}</span>
          <ContactLink channel={channel}>
            {channel === "email" ? contactValue(channel) : localised(contactLabel(channel))}
          </ContactLink>
        </Fragment>
      ))}
    </p>
  );
}
