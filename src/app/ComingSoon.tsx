import { goToPageKey } from "~/core/goToPageKey";
import type { Page } from "~/core/pages";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./ComingSoon.module.css";

/** Pages go by names of their own, not by their keys. */
const names: Partial<Record<Page, TextKey>> = {
  Deposit: "MenuFunds",
  playerReport: "MenuHistory",
};

/** Stands for a page whose feature isn't there yet. */
export function ComingSoon({ page }: { page: Page }) {
  const name = names[page];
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
