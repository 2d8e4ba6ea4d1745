import type { UseQueryResult } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { messageOf } from "~/core/api/errors";
import { t } from "~/core/texts/texts";
import { Button } from "./Button";
import { LoadingBox } from "./LoadingIndicator";
import styles from "./QueryContent.module.css";

type Props<T> = {
  query: UseQueryResult<T>;
  /** Shown if there are no entries. */
  empty?: ReactNode;
  isEmpty?: (data: T) => boolean;
  /** Shown above the content and announced by screen readers, for example the number of search results. */
  status?: (data: T) => ReactNode;
  children: (data: T) => ReactNode;
};

const isEmptyList = (data: unknown) => Array.isArray(data) && data.length === 0;

type FailureProps = { error?: unknown; busy?: boolean; onRetry: () => void };

/** Shows the error message, if there is one, and a button to try again. */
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

export const EmptyMessage = ({ children }: { children: ReactNode }) => (
  <p className={styles.empty}>{children}</p>
);

/**
 * Shows the state of a query: loading, failed, empty, or its data. The empty message is hidden after a failure, because
 * there may be new entries.
 */
export function QueryContent<T>({ query, empty, isEmpty = isEmptyList, status, children }: Props<T>) {
  const { data, error, isFetching, refetch } = query;
  const isLoading = data === undefined && !error;
  if (isLoading && !isFetching) return null;
  const hasNoEntries = data === undefined || isEmpty(data);
  const showData = data !== undefined && !(error && hasNoEntries);
  const showEmpty = showData && hasNoEntries && empty !== undefined;
  return (
    <>
      {error && <LoadFailure error={error} busy={isFetching} onRetry={() => void refetch()} />}
      {/* Loading indicator, empty message and status share one element, because screen readers only announce changes
         inside an existing element. */}
      {(isLoading || showEmpty || (showData && status)) && (
        <div role="status">
          {isLoading && <LoadingBox />}
          {showEmpty && <EmptyMessage>{empty}</EmptyMessage>}
          {showData && !showEmpty && status?.(data)}
        </div>
      )}
      {showData && !showEmpty && children(data)}
    </>
  );
}
