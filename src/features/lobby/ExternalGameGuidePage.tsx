/*
 * Fills the generic step-by-step guide with three translated steps: the first has a button to the
 * contact page, the last the password rules. It has no state and takes no input.
 */
import { Button } from "~/controls/Button";
import { goToPageKey } from "~/core/goToPageKey";
import { t } from "~/core/texts/texts";
import { AppGuide, PasswordCriteria } from "./AppGuide";
import styles from "./ExternalGameGuidePage.module.css";

/** Guide to a game in a separate app. Players get the app and an account from the site's customer service. */
export function ExternalGameGuidePage() {
  // Translated inside the component, so that each render uses the current language. The list uses
  // these texts as React keys, so they must differ.
  const criteria = [
    t("Minimum 6 and Maximum 12 characters"),
    t("Must contain at least 1 lowercase, 1 uppercase and 1 number"),
  ];
  const contact = (
    <Button className={styles.button} onClick={() => goToPageKey("Contact Us")}>
      {t("MenuContactUs")}
    </Button>
  );
  return (
    <AppGuide
      className={styles.page}
      title={t("How to play 918kiss slot download version")}
      steps={[
        { text: t("guide918Kiss1"), content: contact },
        { text: t("guide918Kiss2") },
        {
          text: t("guide918Kiss3"),
          content: (
            <div className={styles.criteria}>
              <PasswordCriteria title={t("Here are the criteria of password input:")} criteria={criteria} />
            </div>
          ),
        },
      ]}
    />
  );
}
