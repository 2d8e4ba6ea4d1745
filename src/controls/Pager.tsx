/*
 * Renders one button per page plus the step buttons around them. It keeps no page state: a click
 * reports the wanted page through `onShow`, and the caller has to pass it back as `page` to move
 * the highlight.
 */
import { t } from "~/core/texts/texts";
import styles from "./Pager.module.css";
import { pagerSteps } from "./pagerSteps";

type Props = {
  page: number;
  pages: number;
  onShow: (page: number) => void;
  showFirstAndLast?: boolean;
};

export function Pager({ page, pages, onShow, showFirstAndLast }: Props) {
  const steps = pagerSteps(page, pages);
  const stepButton = (name: keyof typeof steps) => {
    // `name` is both the key of the step and its text key. A missing or 0 target disables the
    // button, which fits because pages count from 1: with `pages` 3, the numbers are 1, 2 and 3.
    const target = steps[name];
    return (
      <button type="button" className="readable" disabled={!target} onClick={() => target && onShow(target)}>
        {t(name)}
      </button>
    );
  };
  return (
    <nav className={styles.pager} aria-label={t("Page")}>
      {showFirstAndLast && stepButton("First")}
      {stepButton("Previous")}
      {Array.from({ length: pages }, (_, index) => index + 1).map((number) => (
        <button
          key={number}
          type="button"
          className="readable"
          aria-current={number === page ? "page" : undefined}
          onClick={() => onShow(number)}
        >
          {number}
        </button>
      ))}
      {stepButton("Next")}
      {showFirstAndLast && stepButton("Last")}
    </nav>
  );
}
