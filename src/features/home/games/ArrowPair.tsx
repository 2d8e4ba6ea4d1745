/*
 * Draws two icon buttons that move a list by one step back or forward through a shared ref. The
 * list's owner passes the same ref to the list and to this component.
 */
import type { RefObject } from "react";
import { MdChevronLeft, MdChevronRight } from "react-icons/md";
import type { Stepper } from "~/controls/Carousel";
import { IconButton } from "~/controls/IconButton";
import { t } from "~/core/texts/texts";
import styles from "./ArrowPair.module.css";

/** Buttons that scroll a list. */
export function ArrowPair({ list }: { list: RefObject<Stepper | null> }) {
  // A plain function and not a component, so it can be called in the markup without adding a level
  // to React's tree.
  const renderArrow = (icon: typeof MdChevronLeft, label: string, by: 1 | -1) => (
    <IconButton className={styles.arrow} icon={icon} label={label} onClick={() => list.current?.step(by)} />
  );
  return (
    <span className={styles.pair}>
      {renderArrow(MdChevronLeft, t("Previous"), -1)}
      {renderArrow(MdChevronRight, t("Next"), 1)}
    </span>
  );
}
