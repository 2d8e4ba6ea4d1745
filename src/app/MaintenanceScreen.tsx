import { NetworkPicture } from "~/controls/NetworkPicture";
import { ContactLink } from "~/controls/outside/ContactLink";
import { contactValue } from "~/controls/outside/contactLinks";
import { type TextKey, t } from "~/core/texts/texts";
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

function ContactLine({ text }: { text: TextKey }) {
  const email = contactValue("email");
  return (
    <p className={styles.line}>
      {t(text)} <ContactLink channel="LiveChatUrl">{t("Live Chat")}</ContactLink>
      {email && (
        <>
          {` ${t("or")} `}
          <ContactLink channel="email">{email}</ContactLink>
        </>
      )}
      {contactValue("whatsapp") && (
        <>
          {` ${t("or")} `}
          <ContactLink channel="whatsapp">{t("Whatsapp")}</ContactLink>
        </>
      )}
    </p>
  );
}
