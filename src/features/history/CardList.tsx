import { type ReactElement, useLayoutEffect, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import styles from "./CardList.module.css";

type Props<T> = {
  rows: T[];
  label: string;
  /** Estimated height in pixels of cards that haven't been rendered yet. */
  height: number;
  children: (row: T, index: number) => ReactElement;
};

/** List for hundreds of cards that scrolls with the page. Only the cards near the visible area are rendered. */
export function CardList<T>({ rows, label, height, children }: Props<T>) {
  const box = useRef<HTMLElement>(null);
  const scrollArea = useRef<HTMLElement>(null);
  const [offsetTop, setOffsetTop] = useState(0);
  useLayoutEffect(() => {
    scrollArea.current = box.current?.closest("main") ?? null;
    const measure = () => setOffsetTop(box.current?.offsetTop ?? 0);
    measure();
    // Measures again when the content above the list changes its height.
    const observer = new ResizeObserver(measure);
    if (scrollArea.current?.firstElementChild) observer.observe(scrollArea.current.firstElementChild);
    return () => observer.disconnect();
  }, []);
  return (
    <section ref={box} className={styles.list} aria-label={label}>
      <Virtualizer
        as="ul"
        item="li"
        data={rows}
        scrollRef={scrollArea}
        startMargin={offsetTop}
        itemSize={height}
      >
        {children}
      </Virtualizer>
    </section>
  );
}
