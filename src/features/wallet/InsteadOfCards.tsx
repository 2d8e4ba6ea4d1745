import { type ReactNode, useLayoutEffect, useRef } from "react";
import styles from "./DepositScreen.module.css";

/** What the cards make way for. It opens at its top, and so do they afterwards: there stands what is under way. */
export function InsteadOfCards({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const page = box.current?.closest("main");
    page?.scrollTo({ top: 0 });
    box.current?.focus({ preventScroll: true });
    return () => page?.scrollTo({ top: 0 });
  }, []);
  return (
    <div ref={box} className={styles.instead} tabIndex={-1}>
      {children}
    </div>
  );
}
