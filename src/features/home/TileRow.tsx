import { type ReactNode, type Ref, useImperativeHandle, useRef } from "react";
import { Virtualizer } from "virtua";
import type { Stepper } from "./Carousel";
import styles from "./TileRow.module.css";

type Props = {
  label: string;
  /** One child a tile, each with a key. */
  children: ReactNode[];
  height: number | string;
  stepper?: Ref<Stepper>;
};

/** The first tile stands under the heading, the others run to the edge. */
const inset = 10;

/** Tiles in a row that the player pushes along. Only those near the screen are there, so it may hold hundreds. */
export function TileRow({ label, children, height, stepper }: Props) {
  const row = useRef<HTMLDivElement>(null);
  useImperativeHandle(stepper, () => ({
    step: (tiles) => {
      const width = (row.current?.scrollWidth ?? 0) / children.length;
      row.current?.scrollBy({ left: tiles * width, behavior: "smooth" });
    },
  }));
  return (
    <section ref={row} className={styles.row} style={{ height, paddingLeft: inset }} aria-label={label}>
      <Virtualizer horizontal startMargin={inset} ssrCount={8}>
        {children}
      </Virtualizer>
    </section>
  );
}
