import type { UseQueryResult } from "@tanstack/react-query";
import { MdErrorOutline } from "react-icons/md";
import { showDialog } from "~/controls/dialogs/dialogs";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { formatMoney } from "~/core/amounts";
import { messageOf } from "~/core/api/errors";
import { t } from "~/core/texts/texts";
import styles from "./BalanceFigure.module.css";

type Props = {
  balance: UseQueryResult<number>;
  /** Label for screen readers, which then announce each change. Set it for only one balance per page. */
  name?: string;
  className?: string;
};

/**
 * Shows the last known balance, or the error if no balance has loaded yet. A tap refetches the balance. If that fails,
 * the old balance stays, dimmed and with a warning icon. A tap then shows the error, so the caller needs a separate
 * button for refetching.
 */
export function BalanceFigure({ balance, name, className = "" }: Props) {
  const { data, error, isFetching, refetch } = balance;
  const message = error ? messageOf(error) : undefined;
  const isOutdated = data !== undefined && !!message && !isFetching;

  const handleTap = () => {
    if (isOutdated) void showDialog({ kind: "warning", message });
    else if (!isFetching) void refetch();
  };
  return (
    <span className={`${styles.figure} ${className}`}>
      {/* The old balance stays here during a refetch, so that screen readers only announce changes. */}
      <span
        className={isFetching ? styles.refreshing : isOutdated ? styles.outdated : ""}
        aria-live={name ? "polite" : undefined}
        aria-atomic="true"
      >
        {name && <span className="visually-hidden">{`${name} `}</span>}
        <span>{data === undefined ? message : formatMoney(data)}</span>
      </span>
      {isFetching && (
        <span className={styles.spinner}>
          <SmallLoadingIndicator />
        </span>
      )}
      {isOutdated && <MdErrorOutline className={styles.warningIcon} aria-hidden="true" />}
      <button
        type="button"
        className={styles.tapArea}
        onClick={handleTap}
        {...(isOutdated ? { "aria-label": t("Not up to date") } : { tabIndex: -1, "aria-hidden": true })}
      />
    </span>
  );
}
