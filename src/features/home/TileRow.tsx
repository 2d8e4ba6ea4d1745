import { type ReactNode, type Ref, useImperativeHandle, useRef } from "react";
import { Virtualizer } from "virtua";
import type { Stepper } from "./Carousel";
import styles from "./TileRow.module.css";

type Props = {
  label: string;
  /** One child a tile, each with a key. */
  children: ReactNode[];
  height: number | string;
  /** So far from the edge stands the first tile, under the heading; the others run to the edge. */
  inset?: number;
  stepper?: Ref<Stepper>;
};

/** So many tiles stand there before their widths are known. */
const first = 8;

/** Tiles in a row that the player pushes along. Only those near the screen are there, so it may hold hundreds. */
export function TileRow({ label, children, height, inset = 10, stepper }: Props) {
  const row = useRef<HTMLDivElement>(null);
  useImperativeHandle(stepper, () => ({
    step: (tiles) => {
      const width = (row.current?.scrollWidth ?? 0) / children.length;
      row.current?.scrollBy({ left: tiles * width, behavior: "smooth" });
    },
  }));
  return (
    <section ref={row} className={styles.row} style={{ height, paddingLeft: inset }} aria-label={label}>
      <Virtualizer horizontal startMargin={inset} ssrCount={first}>
        {children}
      </Virtualizer>
    </section>
  );
}
