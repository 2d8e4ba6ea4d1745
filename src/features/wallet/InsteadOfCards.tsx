import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { focusByHeading } from "~/controls/focusByHeading";
import { rememberFocus } from "~/controls/focusPlace";
import { takeTaps } from "~/controls/shield";
import styles from "./DepositScreen.module.css";

/** What the cards make way for. It opens at its top, and so do they afterwards: there stands what is under way. */
export function InsteadOfCards({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const [findCard] = useState(rememberFocus);
  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    page?.scrollTo({ top: 0 });
    if (box.current) focusByHeading(box.current);
    // The second tap of a quick double was meant for the card.
    takeTaps();
    return () => {
      page?.scrollTo({ top: 0 });
      takeTaps();
      // Once the cards are there again. What has come over them keeps the focus.
      queueMicrotask(() => {
        if (document.activeElement === document.body) findCard()?.focus({ preventScroll: true });
      });
    };
  }, [findCard]);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset holds fields only
    <div ref={box} className={styles.instead} role="group" tabIndex={-1}>
      {children}
    </div>
  );
}
