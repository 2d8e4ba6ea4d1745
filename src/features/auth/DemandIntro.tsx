import { type TextKey, t } from "~/core/texts/texts";
import styles from "./DemandIntro.module.css";

type Props = { title: TextKey; reason: TextKey; hints: readonly TextKey[] };

/** Why the site wants something before play goes on, and how it should be. */
export function DemandIntro({ title, reason, hints }: Props) {
  return (
    <header className={styles.intro}>
      <h1 className={styles.title}>{t(title)}</h1>
      <p className={styles.reason}>{t(reason)}</p>
      <ul className={styles.hints}>
        {hints.map((hint) => (
          <li key={hint}>{t(hint)}</li>
        ))}
      </ul>
    </header>
  );
}
