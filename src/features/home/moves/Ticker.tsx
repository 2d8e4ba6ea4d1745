import { Children, type ReactNode, useRef } from "react";
import { useAutoplay } from "~/controls/useAutoplay";
import styles from "./Ticker.module.css";

type Props = {
  label: string;
  /** One child a row, each with a key. */
  children: ReactNode;
  /** How many rows can be seen. */
  rows: number;
  rowHeight: number;
};

/** Milliseconds from one row to the next, and how long the way takes. */
const pace = 2000;
const scrollDuration = 500;

/** Rests at each row, then goes on to the next. The browser moves it by itself: the page has no work with it. */
const steps = (count: number, rowHeight: number): Keyframe[] =>
  Array.from({ length: count }, (_, row) => [
    { offset: row / count, translate: `0 ${-row * rowHeight}px` },
    {
      offset: (row + 1 - scrollDuration / pace) / count,
      translate: `0 ${-row * rowHeight}px`,
      easing: "ease-in-out",
    },
  ])
    .flat()
    .concat({ offset: 1, translate: `0 ${-count * rowHeight}px` });

/** Rows that roll upwards by themselves, round and round when there are more than fit. A finger on them scrolls the page. */
export function Ticker({ label, children, rows, rowHeight }: Props) {
  const list = useRef<HTMLUListElement>(null);
  const all = Children.toArray(children);
  const rolls = all.length > rows;
  const row = (content: ReactNode, place: number) => (
    <li key={place} style={{ height: rowHeight }} aria-hidden={place >= all.length || undefined}>
      {content}
    </li>
  );

  useAutoplay(list, rolls, () => {
    const [
      motion = list.current?.animate(steps(all.length, rowHeight), {
        duration: all.length * pace,
        iterations: Number.POSITIVE_INFINITY,
      }),
    ] = list.current?.getAnimations() ?? [];
    motion?.play();
    return () => motion?.pause();
  });
  return (
    <div className={styles.viewport} style={{ maxHeight: rows * rowHeight }}>
      {/* After the last row the first ones follow: from there it begins anew, unseen. */}
      <ul ref={list} className={styles.rows} aria-label={label}>
        {[...all, ...(rolls ? all.slice(0, rows) : [])].map(row)}
      </ul>
    </div>
  );
}
