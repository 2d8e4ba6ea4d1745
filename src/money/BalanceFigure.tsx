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
  /** With it a new figure is read out by itself, under this name. Of several on a page only one should have it. */
  name?: string;
  className?: string;
};

/**
 * A balance as the back office last told it; a tap asks anew. When that fails the known figure stays, dimmed
 * and marked, and a tap tells why: a button beside it has to ask again then.
 */
export function BalanceFigure({ balance, name, className = "" }: Props) {
  const { data, error, isFetching, refetch } = balance;
  const message = error ? messageOf(error) : undefined;
  const doubtful = data !== undefined && !!message && !isFetching;

  const tap = () => {
    if (doubtful) void showDialog({ kind: "warning", message });
    else if (!isFetching) void refetch();
  };
  return (
    <span className={`${styles.figure} ${className}`}>
      {/* The old figure stays while a new one is asked for: so screen readers speak only when it has changed. */}
      <span
        className={isFetching ? styles.old : doubtful ? styles.doubtful : ""}
        aria-live={name ? "polite" : undefined}
        aria-atomic="true"
      >
        {name && <span className="visually-hidden">{`${name} `}</span>}
        <span>{data === undefined ? message : formatMoney(data)}</span>
      </span>
      {isFetching && (
        <span className={styles.sign}>
          <SmallLoadingIndicator />
        </span>
      )}
      {doubtful && <MdErrorOutline className={styles.mark} aria-hidden="true" />}
      <button
        type="button"
        className={styles.tap}
        onClick={tap}
        {...(doubtful ? { "aria-label": t("Not up to date") } : { tabIndex: -1, "aria-hidden": true })}
      />
    </span>
  );
}
