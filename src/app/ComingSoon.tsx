import { goToPageKey } from "~/core/goToPageKey";
import { type PageKey, pageKeys } from "~/core/pages";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./ComingSoon.module.css";

/** Names of the pages that a menu leads to, where the key itself isn't one. */
const names: Partial<Record<PageKey, TextKey>> = {
  "Contact Us": "MenuContactUs",
  Promo: "Promos",
  Info: "MenuInfo",
  Referral: "MenuReferral",
  Deposit: "MenuFunds",
  slots: "slots",
  "Live Casino": "casino",
  rng: "rng",
  p2p: "p2p",
  cockfight: "cockfight",
  sports: "sports",
  "fish-hunter": "fish-hunter",
  others: "others",
  InboxMemo: "MenuMemo",
  lottery: "lottery",
  keno: "keno",
  "3d-games": "3d-games",
  ReferralDetails: "MenuReferral",
  userPromotion: "MyPromo",
  "e-games": "e-games",
  ComplaintForm: "ComplaintForm",
  "Hasil Togel": "Hasil Togel",
  live: "live",
};

/** Stands for a page whose feature isn't there yet. */
export function ComingSoon({ page }: { page: number }) {
  const name = names[pageKeys[page]?.[0] ?? "Home"];
  return (
    <div className={styles.page}>
      {name && <h1 className={styles.title}>{t(name)}</h1>}
      <p>{t("Coming soon")}</p>
      <button type="button" className={styles.home} onClick={() => goToPageKey("Home")}>
        {t("MenuHome")}
      </button>
    </div>
  );
}
