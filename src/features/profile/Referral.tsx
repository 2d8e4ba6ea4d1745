/*
 * Chooses between two views by the profile's `referrer` flag. Referrers see a verified mark and,
 * if a link can be built, the link with a copy button; others see a button that opens the
 * application form. Copying falls back to selecting the text.
 */
import { useRef } from "react";
import { MdContentCopy, MdVerified } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { showToast } from "~/controls/toast";
import { goToPageKey } from "~/core/goToPageKey";
import type { Profile } from "~/core/records/profile";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { copyText } from "~/platform/links";
import { referralLink } from "./profileTexts";
import styles from "./Referral.module.css";

/** Shows the referral link to referrers, and a link to the application form to other players. */
export function Referral({ profile }: { profile: Profile }) {
  // Built before the early return below, because the hook inside the call must run on every
  // render. The site's address is undefined until the settings are loaded.
  const link = referralLink(
    useSiteState((s) => s.common?.settings.webUrls[0]),
    profile,
  );
  if (!profile.referrer)
    return (
      <button type="button" className={styles.activate} onClick={() => goToPageKey("ReferralActivateForm")}>
        <span className={`readable ${styles.unverified}`}>{t("Unverified")}</span>
        <span className="readable">{t("Click here to activate referral")}</span>
      </button>
    );
  return (
    <>
      {link && <CopyableLink link={link} />}
      <span className={`readable ${styles.verified}`}>
        <MdVerified aria-hidden="true" /> <span>{t("Verified")}</span>
      </span>
    </>
  );
}

function CopyableLink({ link }: { link: string }) {
  const textRef = useRef<HTMLSpanElement>(null);
  const copyLink = async () => {
    const copied = await copyText(link);
    // If copying fails, the link's text is selected, so the player can copy it by hand. The
    // reference is null if the component was removed in the meantime.
    if (!copied && textRef.current) getSelection()?.selectAllChildren(textRef.current);
    // The toast matches the outcome: it either confirms the copy or asks the player to copy the
    // marked text.
    showToast(t(copied ? "Copied to clipboard" : "Copy the marked link yourself"));
  };
  return (
    <div className={styles.link}>
      <span ref={textRef} className={`readable ${styles.url}`}>
        {link}
      </span>
      <IconButton
        className={`readable ${styles.copy}`}
        icon={MdContentCopy}
        label={t("Copy link")}
        onClick={copyLink}
      />
    </div>
  );
}
