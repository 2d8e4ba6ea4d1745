/*
 * Renders the account tab from a loaded profile: first a list of label and value pairs, then the
 * controls for the PIN, two-factor login and email subscription. The pairs are built as data and
 * rendered by one loop, while the controls manage their own state and requests. Email address and
 * phone number pass through masking functions before they reach the page.
 */
import type { ReactNode } from "react";
import { MdChevronRight } from "react-icons/md";
import { CheckBox } from "~/controls/fields/CheckBox";
import { goToPageKey } from "~/core/goToPageKey";
import type { Profile } from "~/core/records/profile";
import { useSiteState } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { setEmailSubscription } from "~/player/emailSubscription";
import { LevelBadge } from "~/player/LevelBadge";
import { parseMemberLevel } from "~/player/memberLevel";
import styles from "./AccountRows.module.css";
import { maskEmail, maskNumber } from "./profileTexts";
import { Referral } from "./Referral";
import { SecondPin } from "./SecondPin";
import { useProfileSwitch } from "./useProfileSwitch";

/** Shows the player's personal data and the settings of the account. */
export function AccountRows({ profile }: { profile: Profile }) {
  // Undefined until the site's common settings are loaded, so the checkbox stays hidden until they
  // are known to offer it.
  const offersEmails = useSiteState((s) => s.common?.settings.emailSubscription);
  // If no level can be parsed from the text, the row shows the text without a badge.
  const level = parseMemberLevel(profile.memberLevel);
  // The label also serves as the React key of its row, so two rows must not share a label.
  const rows: [label: TextKey, value: ReactNode][] = [
    ["UserNameProfile", profile.userName],
    [
      "MemberLevel",
      <>
        <span>{profile.memberLevel}</span> {level && <LevelBadge level={level} />}
      </>,
    ],
    ["FullNameProfile", profile.firstName],
    [
      "EmailAddress",
      <div key="email" className="one-line">
        {maskEmail(profile.email)}
      </div>,
    ],
    ["ContactNoProfile", maskNumber(profile.mobile)],
    ["ReferralCode", <Referral key="referral" profile={profile} />],
  ];
  return (
    <>
      <dl>
        {rows.map(([label, value]) => (
          <div key={label} className={styles.row}>
            <dt>{t(label)}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <div className={styles.setting}>
        <SecondPin />
      </div>
      <button
        type="button"
        className={`${styles.setting} ${styles.link}`}
        onClick={() => goToPageKey("security")}
      >
        <span>{t("two_factor")}</span>
        <MdChevronRight className={styles.arrow} aria-hidden="true" />
      </button>
      {offersEmails && <EmailSubscription />}
    </>
  );
}

/**
 * A separate component, so that the switch's hook runs only when the site offers the subscription.
 * The box is disabled while a change is pending, which prevents overlapping changes.
 */
function EmailSubscription() {
  const { on, busy, change } = useProfileSwitch("emailSubscription", setEmailSubscription);
  return (
    <CheckBox className={styles.emails} checked={on} disabled={busy} onChange={change}>
      {t("EmailSubscription")}
    </CheckBox>
  );
}
