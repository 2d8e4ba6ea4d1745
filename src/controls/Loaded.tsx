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
  children: (data: T) => ReactNode;
};

const isEmptyList = (data: unknown) => Array.isArray(data) && data.length === 0;

/** The one answer to "still loading, failed, nothing there". */
export function Loaded<T>({ query, empty, isEmpty = isEmptyList, children }: Props<T>) {
  const { data, error, isFetching, refetch } = query;
  const message = error && messageOf(error);
  if (data === undefined && !error) return isFetching ? <LoadingBox /> : null;
  return (
    <>
      {error && (
        <div className={styles.failure} role="alert">
          {message && <p>{message}</p>}
          <Button className={styles.retry} busy={isFetching} onClick={() => void refetch()}>
            {t("Retry")}
          </Button>
        </div>
      )}
      {data !== undefined &&
        (empty !== undefined && isEmpty(data) ? <p className={styles.empty}>{empty}</p> : children(data))}
    </>
  );
}
