import { Dialog } from "@base-ui/react/dialog";
import { showToast } from "~/controls/toast";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { settings } from "~/core/settings";
import { useSiteState } from "~/core/siteState";
import { chooseLanguage, currentLanguage } from "~/core/texts/language";
import { fallbackLanguage, languages, ownLanguages } from "~/core/texts/languages";
import { t } from "~/core/texts/texts";
import { Flag } from "./Flag";
import styles from "./LanguageDialog.module.css";

const choose = (name: string) => {
  chooseLanguage(name).then((shown) => {
    if (!shown) showToast(t("Please check your network connectivity and try again"));
  });
  // The site's own page may be in several languages: it stays.
  if (useNavigationState.getState().pageKey !== "webviewScreenPath") goToPageKey("Home");
};

export function LanguageDialog() {
  const offered = useSiteState((s) => s.common?.languages);
  const home = languages[offered?.[0] ?? fallbackLanguage];
  const current = currentLanguage();
  // The player keeps a language that the site no longer names.
  const names = [...new Set([...(offered?.length ? offered : ownLanguages), current])];
  return (
    <div className={styles.panel}>
      <Dialog.Title className={`readable ${styles.title}`}>{t("Region and Language")}</Dialog.Title>
      <p className={`readable ${styles.region}`}>{settings.hongKong ? "Hong Kong" : home?.region}</p>
      <div className={styles.row}>
        {home && <Flag className={styles.flag} country={home.flag} />}
        <div className={styles.options}>
          {names.map((name) => (
            <Dialog.Close
              key={name}
              className={`readable ${styles.option}`}
              aria-pressed={name === current}
              onClick={() => choose(name)}
            >
              {languages[name]?.label}
            </Dialog.Close>
          ))}
        </div>
      </div>
    </div>
  );
}
