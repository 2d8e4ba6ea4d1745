import { formatDateTime } from "~/core/dateTime";
import { type Raw, text } from "~/core/records/read";
import { localised } from "~/core/texts/texts";
import { shownAmount } from "~/money/shownAmount";

/** Money that came in, went out or moved between wallets. */
export type Transaction = {
  id?: string;
  kind?: string;
  /** A number: 1 and 5 wait for the player to pay. */
  status?: string;
  statusName?: string;
  amount?: string;
  /** Bank, e-wallet or gateway. */
  method?: string;
  remark?: string;
  reason?: string;
  createdAt?: string;
  updatedAt?: string;
  /** HTML with the way to what can still be done. */
  actions?: string;
};

export const readTransaction = (raw: Raw): Transaction => ({
  id: text(raw.trans_id),
  kind: text(raw.transaction_type_name),
  status: text(raw.status),
  statusName: text(raw.status_name),
  amount: text(raw.amount),
  method: text(raw.fund_method_details),
  remark: text(raw.admin_remark)?.trim() || undefined,
  reason: text(raw.rejected_reason)?.trim() || undefined,
  createdAt: text(raw.created_at),
  updatedAt: text(raw.updated_at),
  actions: text(raw.actions),
});

/** Times of transactions are in UTC, unless they name another zone. */
export const moneyTime = (sent: string | undefined) => formatDateTime(sent, "Z");

/** What the filter looks through: times as they are shown, amounts also as they were sent. */
export const transactionWords =
  (at: "createdAt" | "updatedAt") =>
  ({ status, amount, remark, method, kind, id, [at]: time }: Transaction) => [
    status,
    moneyTime(time),
    amount,
    shownAmount(amount),
    remark,
    method,
    kind,
    kind && localised(kind),
    id,
  ];
