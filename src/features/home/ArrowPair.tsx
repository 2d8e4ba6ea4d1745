/*
 * Renders a previous and a next button that move a list drawn elsewhere. The two sides meet in the
 * ref passed as `list`, on which a click calls `step` with -1 or 1.
 */
import type { RefObject } from "react";
import { MdChevronLeft, MdChevronRight } from "react-icons/md";
import type { Stepper } from "~/controls/Carousel";
import { t } from "~/core/texts/texts";
import styles from "./ArrowPair.module.css";

/** Two buttons that push a list along. */
export function ArrowPair({ list }: { list: RefObject<Stepper | null> }) {
  // The ref is read at the click and not while rendering, so a click while it holds null does
  // nothing.
  return (
    <span className={styles.pair}>
      <button type="button" aria-label={t("Previous")} onClick={() => list.current?.step(-1)}>
        <span className={styles.disc}>
          <MdChevronLeft aria-hidden="true" />
        </span>
      </button>
      <button type="button" aria-label={t("Next")} onClick={() => list.current?.step(1)}>
        <span className={styles.disc}>
          <MdChevronRight aria-hidden="true" />
        </span>
      </button>
    </span>
  );
}
