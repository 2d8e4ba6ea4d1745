import { Children, type ReactNode, useRef } from "react";
import { useAutoplay } from "~/controls/useAutoplay";
import styles from "./Ticker.module.css";

type Props = {
  label: string;
  /** One child per row, each with a key. */
  children: ReactNode;
  /** Number of visible rows. */
  rows: number;
  rowHeight: number;
};

/** Time from one row to the next, and duration of the movement, in milliseconds. */
const rowInterval = 2000;
const scrollDuration = 500;

/** Keyframes that pause at each row and then move to the next one. The browser runs them without any JavaScript. */
const scrollKeyframes = (count: number, rowHeight: number): Keyframe[] =>
  Array.from({ length: count }, (_, row) => [
    { offset: row / count, translate: `0 ${-row * rowHeight}px` },
    {
      offset: (row + 1 - scrollDuration / rowInterval) / count,
      translate: `0 ${-row * rowHeight}px`,
      easing: "ease-in-out",
    },
  ])
    .flat()
    .concat({ offset: 1, translate: `0 ${-count * rowHeight}px` });

/** Rows that scroll upwards in an endless loop if there are more rows than fit. Swiping over them scrolls the page. */
export function Ticker({ label, children, rows, rowHeight }: Props) {
  const list = useRef<HTMLUListElement>(null);
  const items = Children.toArray(children);
  const isScrolling = items.length > rows;
  const renderRow = (content: ReactNode, index: number) => (
    <li key={index} style={{ height: rowHeight }} aria-hidden={index >= items.length || undefined}>
      {content}
    </li>
  );

  useAutoplay(list, isScrolling, () => {
    const [
      animation = list.current?.animate(scrollKeyframes(items.length, rowHeight), {
        duration: items.length * rowInterval,
        iterations: Number.POSITIVE_INFINITY,
      }),
    ] = list.current?.getAnimations() ?? [];
    animation?.play();
    return () => animation?.pause();
  });
  return (
    <div className={styles.viewport} style={{ maxHeight: rows * rowHeight }}>
      {/* The first rows are repeated after the last one, so that the restart of the animation is invisible. */}
      <ul ref={list} className={styles.rows} aria-label={label}>
        {[...items, ...(isScrolling ? items.slice(0, rows) : [])].map(renderRow)}
      </ul>
    </div>
  );
}
