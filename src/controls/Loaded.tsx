import type { UseQueryResult } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { messageOf } from "~/core/api/failures";
import { t } from "~/core/texts/texts";
import { Button } from "./Button";
import styles from "./Loaded.module.css";
import { LoadingBox } from "./LoadingIndicator";
import { useReadOut } from "./readOut";

type Props<T> = {
  query: UseQueryResult<T>;
  /** Shown in place of no entries. */
  empty?: ReactNode;
  isEmpty?: (data: T) => boolean;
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
export function Nothing({ children }: { children: ReactNode }) {
  useReadOut(typeof children === "string" ? children : "");
  return <p className={styles.empty}>{children}</p>;
}

/** The one answer to "still loading, failed, nothing there". After a failure nobody knows that there is nothing. */
export function Loaded<T>({ query, empty, isEmpty = isEmptyList, children }: Props<T>) {
  const { data, error, isFetching, refetch } = query;
  if (data === undefined && !error) return isFetching ? <LoadingBox /> : null;
  const nothing = data === undefined || isEmpty(data);
  return (
    <>
      {error && <LoadFailure error={error} busy={isFetching} onRetry={() => void refetch()} />}
      {data !== undefined &&
        !(error && nothing) &&
        (empty !== undefined && nothing ? <Nothing>{empty}</Nothing> : children(data))}
    </>
  );
}
