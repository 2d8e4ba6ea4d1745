import type { ReactNode } from "react";
import styles from "./AppGuide.module.css";

type Step = { text: ReactNode; content?: ReactNode };

/** How to get to a game that is played in an app of its own, step by step. */
export function AppGuide({ className, title, steps }: { className?: string; title: string; steps: Step[] }) {
  return (
    <div className={`${styles.guide} ${className}`}>
      <h1 className={styles.title}>{title}</h1>
      <ol className={styles.steps}>
        {steps.map(({ text, content }, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the steps never change places
          <li key={place} className={styles.step}>
            <p className={styles.text}>{text}</p>
            {content}
          </li>
        ))}
      </ol>
    </div>
  );
}

export function PasswordCriteria({ title, criteria }: { title: string; criteria: string[] }) {
  return (
    <div className={styles.criteria}>
      <p>{title}</p>
      <ul>
        {criteria.map((one) => (
          <li key={one}>{one}</li>
        ))}
      </ul>
    </div>
  );
}
