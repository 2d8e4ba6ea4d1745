import { type ReactNode, useLayoutEffect, useRef } from "react";
import { focusByHeading } from "~/controls/focusByHeading";
import { takeTaps } from "~/controls/shield";
import styles from "./DepositScreen.module.css";

/** What the cards make way for. It opens at its top, and so do they afterwards: there stands what is under way. */
export function InsteadOfCards({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    page?.scrollTo({ top: 0 });
    if (box.current) focusByHeading(box.current);
    // The second tap of a quick double was meant for the card.
    takeTaps();
    return () => {
      page?.scrollTo({ top: 0 });
      takeTaps();
    };
  }, []);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset holds fields only
    <div ref={box} className={styles.instead} role="group" tabIndex={-1}>
      {children}
    </div>
  );
}
