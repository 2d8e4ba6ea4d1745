import type { UseQueryResult } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { messageOf } from "~/core/api/errors";
import { t } from "~/core/texts/texts";
import { Button } from "./Button";
import { LoadingBox } from "./LoadingIndicator";
import styles from "./QueryContent.module.css";

type Props<T> = {
  query: UseQueryResult<T>;
  /** Shown in place of no entries. */
  empty?: ReactNode;
  isEmpty?: (data: T) => boolean;
  /** Stands above the rest and is read out when it comes, such as how many a search has found. */
  status?: (data: T) => ReactNode;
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
export const EmptyMessage = ({ children }: { children: ReactNode }) => (
  <p className={styles.empty}>{children}</p>
);

/** The one answer to "still loading, failed, nothing there". After a failure nobody knows whether there is nothing. */
export function QueryContent<T>({ query, empty, isEmpty = isEmptyList, status, children }: Props<T>) {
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
      {(waits || saysNothing || (shown && status)) && (
        <div role="status">
          {waits && <LoadingBox />}
          {saysNothing && <EmptyMessage>{empty}</EmptyMessage>}
          {shown && !saysNothing && status?.(data)}
        </div>
      )}
      {shown && !saysNothing && children(data)}
    </>
  );
}
