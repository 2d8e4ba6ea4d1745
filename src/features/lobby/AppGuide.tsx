import type { ReactNode } from "react";
import styles from "./AppGuide.module.css";

type Step = { text: ReactNode; content?: ReactNode };

/** Step-by-step guide to a game that is played in a separate app. */
export function AppGuide({ className, title, steps }: { className?: string; title: string; steps: Step[] }) {
  return (
    <div className={`${styles.guide} ${className}`}>
      <h1 className={styles.title}>{title}</h1>
      <ol className={styles.steps}>
        {steps.map(({ text, content }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the order of the steps never changes
          <li key={index} className={styles.step}>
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
        {criteria.map((criterion) => (
          <li key={criterion}>{criterion}</li>
        ))}
      </ul>
    </div>
  );
}
