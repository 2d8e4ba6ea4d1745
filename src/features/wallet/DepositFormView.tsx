import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { focusByHeading } from "~/controls/focusByHeading";
import { rememberFocus } from "~/controls/focusPlace";
import { blockTaps } from "~/controls/tapGuard";
import styles from "./DepositScreen.module.css";

/** Stands in place of the cards. Both open at their top: there the cards show the deposit that is under way. */
export function DepositFormView({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const [findCard] = useState(rememberFocus);
  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    page?.scrollTo({ top: 0 });
    if (box.current) focusByHeading(box.current);
    // The second tap of a quick double was meant for the card.
    blockTaps();
    return () => {
      page?.scrollTo({ top: 0 });
      blockTaps();
      // Waits until the cards are there again. A dialog that has come over them keeps the focus.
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
