import { type ReactElement, useLayoutEffect, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import styles from "./CardList.module.css";

type Props<T> = { rows: T[]; label: string; children: (row: T, place: number) => ReactElement };

/** Hundreds of cards that scroll with the page. Only those near the screen are there. */
export function CardList<T>({ rows, label, children }: Props<T>) {
  const box = useRef<HTMLElement>(null);
  const page = useRef<HTMLElement>(null);
  const [above, setAbove] = useState(0);
  useLayoutEffect(() => {
    page.current = box.current?.closest("main") ?? null;
    setAbove(box.current?.offsetTop ?? 0);
  });
  return (
    <section ref={box} className={styles.list} aria-label={label}>
      {/* About a card's height: without it, cards come no sooner than they are seen. */}
      <Virtualizer as="ul" item="li" data={rows} scrollRef={page} startMargin={above} itemSize={130}>
        {children}
      </Virtualizer>
    </section>
  );
}
