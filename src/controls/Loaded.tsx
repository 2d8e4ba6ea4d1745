import type { UseQueryResult } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { messageOf } from "~/core/api/failures";
import { t } from "~/core/texts/texts";
import { Button } from "./Button";
import styles from "./Loaded.module.css";
import { LoadingBox } from "./LoadingIndicator";

type Props<T> = {
  query: UseQueryResult<T>;
  /** Shown in place of no entries. */
  empty?: ReactNode;
  isEmpty?: (data: T) => boolean;
  /** Stands above the rest and is read out when it comes, such as how many a search has found. */
  told?: (data: T) => ReactNode;
  children: (data: T) => ReactNode;
};

const isEmptyList = (data: unknown) => Array.isArray(data) && data.length === 0;

type FailureProps = { error?: unknown; busy?: boolean; onRetry: () => void };

/** What went wrong, and another try. */
export function LoadFailure({ error, busy, onRetry }: FailureProps) {
  const message = messageOf(error);
  return (
    <div className={styles.failure} role="alert">
      {message && <p>{message}</p>}
      <Button className={styles.retry} busy={busy} onClick={onRetry}>
        {t("Retry")}
      </Button>
    </div>
  );
}

/** Says that there is nothing to show. */
export const Nothing = ({ children }: { children: ReactNode }) => <p className={styles.empty}>{children}</p>;

/** The one answer to "still loading, failed, nothing there". After a failure nobody knows whether there is nothing. */
export function Loaded<T>({ query, empty, isEmpty = isEmptyList, told, children }: Props<T>) {
  const { data, error, isFetching, refetch } = query;
  const waits = data === undefined && !error;
  if (waits && !isFetching) return null;
  const nothing = data === undefined || isEmpty(data);
  const shown = data !== undefined && !(error && nothing);
  const saysNothing = shown && nothing && empty !== undefined;
  return (
    <>
      {error && <LoadFailure error={error} busy={isFetching} onRetry={() => void refetch()} />}
      {/* One element for all three: screen readers tell only of changes within an element that is there already. */}
      {(waits || saysNothing || (shown && told)) && (
        <div role="status">
          {waits && <LoadingBox />}
          {saysNothing && <Nothing>{empty}</Nothing>}
          {shown && !saysNothing && told?.(data)}
        </div>
      )}
      {shown && !saysNothing && children(data)}
    </>
  );
}
