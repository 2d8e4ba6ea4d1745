/*
 * Lists the entries for deposit, withdrawal, history and possibly referral as sub-entries of a
 * menu. Labels are kept as text keys and translated while rendering, so the lists can be built
 * once when the module loads.
 */
import type { IconType } from "react-icons";
import { MdAccountBalance, MdGroupAdd, MdHistory, MdPayments } from "react-icons/md";
import { goToPageKey } from "~/core/goToPageKey";
import { useSiteState } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { openFunds } from "~/money/openFunds";
import styles from "./FundsMenu.module.css";
import { MenuEntry } from "./MenuEntry";

type Entry = { label: TextKey; icon: IconType; open: () => void };

const funds: Entry[] = [
  { label: "MenuDeposit", icon: MdAccountBalance, open: () => openFunds("Deposit") },
  { label: "MenuWithdraw", icon: MdPayments, open: () => openFunds("Withdraw") },
  { label: "MenuHistory", icon: MdHistory, open: () => openFunds("History") },
];

const referral: Entry = {
  label: "MenuReferral",
  icon: MdGroupAdd,
  // Goes straight to its page, while the other entries go through `openFunds`.
  open: () => goToPageKey("ReferralDetails"),
};

export function FundsMenu() {
  // The referral entry is only shown if the site's data explicitly enables it.
  const withReferral = useSiteState((s) => s.common?.settings.referralMenuOff === false);
  // The referral entry comes last, so the positions 0 to 2 of the others don't depend on the
  // setting.
  return (withReferral ? [...funds, referral] : funds).map(({ label, icon: Icon, open }, position) => (
    <MenuEntry
      key={label}
      sub
      position={position}
      label={t(label)}
      icon={
        <span className={`readable ${styles.circle}`}>
          <Icon aria-hidden="true" />
        </span>
      }
      onClick={open}
    />
  ));
}
