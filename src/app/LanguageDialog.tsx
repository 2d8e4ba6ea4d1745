/*
 * Lists the languages as buttons that close the dialog and switch the language in one click, next
 * to the region and flag of the site's first language.
 */
import { Dialog } from "@base-ui/react/dialog";
import { showToast } from "~/controls/toast";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { settings } from "~/core/settings";
import { useSiteState } from "~/core/siteState";
import { chooseLanguage, currentLanguage } from "~/core/texts/language";
import { defaultLanguages, fallbackLanguage, languages } from "~/core/texts/languages";
import { t } from "~/core/texts/texts";
import { Flag } from "./Flag";
import styles from "./LanguageDialog.module.css";

/**
 * Navigation doesn't wait for `chooseLanguage`: the home page opens at once, and the toast follows
 * later if the promise resolves to a falsy value.
 */
const selectLanguage = (name: string) => {
  chooseLanguage(name).then((shown) => {
    if (!shown) showToast(t("Please check your network connectivity and try again"));
  });
  // The site's custom page stays open, because it may have several languages.
  if (useNavigationState.getState().pageKey !== "webviewScreenPath") goToPageKey("Home");
};

export function LanguageDialog() {
  const offered = useSiteState((s) => s.common?.languages);
  // The first offered language decides the region and flag, not the player's choice. A missing or
  // empty list leads to `fallbackLanguage`.
  const home = languages[offered?.[0] ?? fallbackLanguage];
  // Also added to `names`, where the `Set` drops it if it is already offered: with `a` and `b`
  // offered, the current language `b` gives two buttons, but `c` gives three.
  const current = currentLanguage();
  // Includes the player's language, even if the site no longer offers it.
  const names = [...new Set([...(offered?.length ? offered : defaultLanguages), current])];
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
              onClick={() => selectLanguage(name)}
            >
              {languages[name]?.label}
            </Dialog.Close>
          ))}
        </div>
      </div>
    </div>
  );
}
