import { type ReactNode, useLayoutEffect, useRef } from "react";
import styles from "./DepositScreen.module.css";

/** What the cards make way for. It opens at its top, not where they were scrolled to. */
export function InsteadOfCards({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    box.current?.closest("main")?.scrollTo({ top: 0 });
    box.current?.focus({ preventScroll: true });
  }, []);
  return (
    <div ref={box} className={styles.instead} tabIndex={-1}>
      {children}
    </div>
  );
}
