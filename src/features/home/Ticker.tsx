import useEmblaCarousel from "embla-carousel-react";
import { Children, type ReactNode, useRef } from "react";
import { useSelfSteps } from "~/controls/useSelfMotion";
import styles from "./Ticker.module.css";

type Props = {
  label: string;
  /** One child a row, each with a key. */
  children: ReactNode;
  /** So many can be seen. */
  rows: number;
  rowHeight: number;
};

/** Milliseconds from one row to the next. */
const pace = 2000;

/** Rows that roll upwards by themselves, round and round when there are more than fit. A finger on them scrolls the page. */
export function Ticker({ label, children, rows, rowHeight }: Props) {
  const box = useRef<HTMLDivElement>(null);
  const [viewport, embla] = useEmblaCarousel({
    axis: "y",
    align: "start",
    loop: true,
    duration: 30,
    watchDrag: false,
  });
  const height = rows * rowHeight;
  useSelfSteps(box, pace, () => (embla?.canScrollNext() ? embla.scrollNext() : embla?.scrollTo(0)));
  return (
    <div ref={box}>
      <div ref={viewport} className={styles.viewport} style={{ maxHeight: height }}>
        <ul className={styles.rows} style={{ maxHeight: height }} aria-label={label}>
          {Children.map(children, (row) => (
            <li style={{ height: rowHeight }}>{row}</li>
          ))}
        </ul>
      </div>
    </div>
  );
}
