import { type ReactNode, type Ref, useImperativeHandle, useRef } from "react";
import { Virtualizer } from "virtua";
import type { Stepper } from "~/controls/Carousel";
import { useNearViewport } from "~/controls/useNearViewport";
import styles from "./TileRow.module.css";

type Props = {
  label: string;
  /** One child a tile, each with a key. */
  children: ReactNode[];
  height: number | string;
  /** How far from the edge the first tile stands, under the heading; the others run to the edge. */
  inset?: number;
  stepper?: Ref<Stepper>;
};

/** How many tiles are built before their widths are known. */
const first = 5;

/** Tiles in a row that the player pushes along. Only those near the screen are built: there may be hundreds. */
export function TileRow({ label, children, height, inset = 10, stepper }: Props) {
  const row = useRef<HTMLDivElement>(null);
  const near = useNearViewport(row);
  useImperativeHandle(stepper, () => ({
    step: (direction) => {
      const { scrollWidth = 0, clientWidth = 0 } = row.current ?? {};
      const tile = scrollWidth / children.length;
      // Four tiles of what lies out of sight.
      const step = (scrollWidth - clientWidth) / Math.max(1, Math.round(children.length / 4));
      row.current?.scrollBy({ left: direction * Math.max(tile, step), behavior: "smooth" });
    },
  }));
  return (
    <section ref={row} className={styles.row} style={{ height, paddingLeft: inset }} aria-label={label}>
      {near && (
        <Virtualizer horizontal startMargin={inset} ssrCount={first}>
          {children}
        </Virtualizer>
      )}
    </section>
  );
}
