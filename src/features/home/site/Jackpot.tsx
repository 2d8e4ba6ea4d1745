/*
 * Combines the site's settings, the jackpot amount and the login state into one banner. The
 * settings decide whether anything is shown and whether the amount is requested, and for guests of
 * one template the banner becomes a button that leads to registration.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import { formatMoney } from "~/core/amounts";
import { goToPageKey } from "~/core/goToPageKey";
import { useLoginState } from "~/core/session";
import { useSiteState, useTemplate } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import styles from "./Jackpot.module.css";
import { useJackpot } from "./jackpotAmount";

/** The site's jackpot: an image with the amount. The site may hide the amount or both. */
export function Jackpot() {
  const config = useSiteState((s) => s.config);
  const picture = useSiteState((s) => s.common?.settings.jackpotPicture);
  // Shown unless the setting is false: a missing config or value counts as true.
  const shown = config?.showProgressJackpot ?? true;
  // As a hook, this must run even when the jackpot is hidden, so the condition is passed as an
  // argument.
  const amount = useJackpot(shown && !config?.hideProgressJackpotText);
  const opensRegistration = useTemplate() === "belmot";
  const guest = !useLoginState((s) => s.loggedIn);
  // An amount of 0 counts as none, so without a picture nothing is rendered. The return comes
  // after all the hooks.
  if (!shown || (!picture && !amount)) return null;

  const content = (
    <>
      {picture && (
        <NetworkPicture
          className={styles.picture}
          url={staticFile("/progressive_img/", picture)}
          alt={t("Jackpot")}
          fallback={<span />}
        />
      )}
      <b className={`outlined-text ${styles.word}`}>{t("Jackpot")}</b>
      {!!amount && (
        <span className={`outlined-text ${styles.amount} ${config?.jackpotCentred ? styles.centred : ""}`}>
          {formatMoney(amount)}
        </span>
      )}
    </>
  );
  // Players who are logged in, and guests of other templates, get a plain element that can't be
  // tapped.
  return opensRegistration && guest ? (
    <button type="button" className={styles.jackpot} onClick={() => goToPageKey("Register")}>
      {content}
    </button>
  ) : (
    <div className={styles.jackpot}>{content}</div>
  );
}
