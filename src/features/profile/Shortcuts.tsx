import type { IconType } from "react-icons";
import { MdGroupAdd, MdMail, MdWorkspacePremium } from "react-icons/md";
import { goToPageKey } from "~/core/goToPageKey";
import type { PageKey } from "~/core/pages";
import type { Profile } from "~/core/records/profile";
import { useSiteState } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./Shortcuts.module.css";

type Shortcut = { name: TextKey; icon: IconType; page: PageKey | undefined };

/** Links to referrals, messages and the member level. */
export function Shortcuts({ profile }: { profile: Profile | undefined }) {
  const hasLevels = useSiteState((s) => s.common?.hideMemberLevelPage === false);
  const referralPage = profile?.referrer ? "ReferralDetails" : "ReferralActivateForm";
  const shortcuts: Shortcut[] = [
    { name: "Referral", icon: MdGroupAdd, page: profile && referralPage },
    { name: "Memo", icon: MdMail, page: "InboxMemo" },
  ];
  if (hasLevels) shortcuts.push({ name: "Member Level", icon: MdWorkspacePremium, page: "MemberLevelPath" });

  return (
    <nav className={styles.shortcuts} aria-label={t("Menu")}>
      {shortcuts.map(({ name, icon: Icon, page }) => (
        <button key={name} type="button" disabled={!page} onClick={() => page && goToPageKey(page)}>
          <Icon className={`readable ${styles.icon}`} aria-hidden="true" />
          <span className="readable">{t(name)}</span>
        </button>
      ))}
    </nav>
  );
}
