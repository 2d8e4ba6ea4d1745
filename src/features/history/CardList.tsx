import { type ReactElement, useLayoutEffect, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import styles from "./CardList.module.css";

type Props<T> = {
  rows: T[];
  label: string;
  /** The height of a usual card. Without it, cards would be built no sooner than they are seen. */
  height: number;
  children: (row: T, place: number) => ReactElement;
};

/** Hundreds of cards that scroll with the page. Only those near the screen are there. */
export function CardList<T>({ rows, label, height, children }: Props<T>) {
  const box = useRef<HTMLElement>(null);
  const page = useRef<HTMLElement>(null);
  const [above, setAbove] = useState(0);
  useLayoutEffect(() => {
    page.current = box.current?.closest("main") ?? null;
    const measure = () => setAbove(box.current?.offsetTop ?? 0);
    measure();
    // What stands above may grow or shrink by itself.
    const content = new ResizeObserver(measure);
    if (page.current?.firstElementChild) content.observe(page.current.firstElementChild);
    return () => content.disconnect();
  }, []);
  return (
    <section ref={box} className={styles.list} aria-label={label}>
      <Virtualizer as="ul" item="li" data={rows} scrollRef={page} startMargin={above} itemSize={height}>
        {children}
      </Virtualizer>
    </section>
  );
}
