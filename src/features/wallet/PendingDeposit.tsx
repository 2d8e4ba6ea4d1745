/*
 * Queries `getTransStatus` while the player is logged in and reduces the reply to the few texts
 * that the card shows. The transaction number decides whether there is a card: without it, nothing
 * is rendered. The refresh button stays busy as long as the query is fetching.
 */
import { useQuery } from "@tanstack/react-query";
import { Button } from "~/controls/Button";
import { requestGetParsed } from "~/core/api/client";
import { readResponse } from "~/core/api/fetchData";
import { formatDateTime } from "~/core/dateTime";
import { flag, object, text } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";
import { t } from "~/core/texts/texts";
import { formatRawAmount } from "~/money/formatRawAmount";
import { refreshMoney } from "~/money/refreshMoney";
import styles from "./PendingDeposit.module.css";

type Pending = { number?: string; at?: string; amount?: string };

const readPending = (value: unknown): Pending => {
  const data = object(value) ?? {};
  // The reply may still carry a transaction when the status is `false`, as in `{ trx_id: 7,
  // status: false }`. Returning an empty object drops the 7, and the card disappears.
  if (flag(data.status) === false) return {};
  return { number: text(data.trx_id), at: text(data.created_at), amount: text(data.amount) };
};

/** Shows a deposit that the site hasn't confirmed yet. Renders nothing if there is none. */
export function PendingDeposit() {
  const { data, isFetching } = useQuery({
    queryKey: ["getTransStatus"],
    // A response without `data` means that no deposit is pending.
    queryFn: async () =>
      readResponse(await requestGetParsed("getTransStatus"), (response) =>
        readPending(object(response)?.data),
      ),
    enabled: useWhileLoggedIn(),
  });
  // Also covers the time before the first response, when `data` is undefined.
  if (!data?.number) return null;
  // The label of each row is also its React key, so no two labels may be the same.
  const rows = [
    [t("transId"), data.number],
    [t("tangalDeposit"), formatDateTime(data.at, "Z")],
    [t("depositAmount"), formatRawAmount(data.amount)],
    [t("status"), t("inProgress")],
  ];
  return (
    <section className={styles.card} aria-label={t("transcationPendingScreenHeader")}>
      <h2 className="readable">{t("transcationPendingScreenHeader")}</h2>
      <dl className="readable">
        {rows.map(([name, value]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <Button className={`readable ${styles.refresh}`} busy={isFetching} onClick={refreshMoney}>
        {t("refresh")}
      </Button>
    </section>
  );
}
