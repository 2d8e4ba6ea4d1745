import { type ReactNode, type Ref, useImperativeHandle, useRef } from "react";
import { Virtualizer } from "virtua";
import type { Stepper } from "~/controls/Carousel";
import { useNearViewport } from "~/controls/useNearViewport";
import styles from "./TileRow.module.css";

type Props = {
  label: string;
  /** One child per tile, each with a key. */
  children: ReactNode[];
  height: number | string;
  /** Space in pixels before the first tile, which aligns the tile with the heading. */
  inset?: number;
  stepper?: Ref<Stepper>;
};

/** Number of tiles that are rendered before their widths are known. */
const initialTileCount = 5;

/**
 * A row of tiles that the player can scroll. Only tiles near the screen are rendered, because a row may have hundreds.
 */
export function TileRow({ label, children, height, inset = 10, stepper }: Props) {
  const row = useRef<HTMLDivElement>(null);
  const isNear = useNearViewport(row);
  useImperativeHandle(stepper, () => ({
    step: (direction) => {
      const { scrollWidth = 0, clientWidth = 0 } = row.current ?? {};
      const tile = scrollWidth / children.length;
      // Divides the hidden part of the row into equal steps, one for every four tiles of the row.
      const step = (scrollWidth - clientWidth) / Math.max(1, Math.round(children.length / 4));
      row.current?.scrollBy({ left: direction * Math.max(tile, step), behavior: "smooth" });
    },
  }));
  return (
    <section ref={row} className={styles.row} style={{ height, paddingLeft: inset }} aria-label={label}>
      {isNear && (
        <Virtualizer horizontal startMargin={inset} ssrCount={initialTileCount}>
          {children}
        </Virtualizer>
      )}
    </section>
  );
}
