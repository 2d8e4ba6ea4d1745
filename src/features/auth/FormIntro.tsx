import { type TextKey, t } from "~/core/texts/texts";
import styles from "./FormIntro.module.css";

type Props = { title: TextKey; reason: TextKey; hints: readonly TextKey[] };

/** Explains why the player has to enter new details, and which rules apply. */
export function FormIntro({ title, reason, hints }: Props) {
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
