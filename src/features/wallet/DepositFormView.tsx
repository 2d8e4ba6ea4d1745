import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { focusContent } from "~/controls/focusContent";
import { rememberFocus } from "~/controls/rememberFocus";
import { blockTaps } from "~/controls/tapGuard";
import styles from "./DepositScreen.module.css";

/**
 * Shows a form instead of the cards. The page scrolls to the top when the form opens, and again when the form closes,
 * because a pending deposit is shown above the cards.
 */
export function DepositFormView({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const [findFocusedCard] = useState(rememberFocus);
  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    page?.scrollTo({ top: 0 });
    if (box.current) focusContent(box.current);
    // Ignores the second tap of a double tap on the card.
    blockTaps();
    return () => {
      page?.scrollTo({ top: 0 });
      blockTaps();
      // Returns the focus to the tapped card once the cards are visible again, unless a dialog has the focus.
      queueMicrotask(() => {
        if (document.activeElement === document.body) findFocusedCard()?.focus({ preventScroll: true });
      });
    };
  }, [findFocusedCard]);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset holds fields only
    <div ref={box} className={styles.formView} role="group" tabIndex={-1}>
      {children}
    </div>
  );
}
