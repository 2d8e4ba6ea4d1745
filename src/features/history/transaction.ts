import { formatDateTime } from "~/core/dateTime";
import { type Raw, text } from "~/core/records/read";
import { localised } from "~/core/texts/texts";
import { formatRawAmount } from "~/money/formatRawAmount";

/** A deposit, a withdrawal or a transfer between wallets. */
export type Transaction = {
  id?: string;
  kind?: string;
  /** Status number. 1 and 5 mean that the player still has to pay. */
  status?: string;
  statusName?: string;
  amount?: string;
  /** Name of the bank, e-wallet or payment gateway. */
  method?: string;
  remark?: string;
  reason?: string;
  createdAt?: string;
  updatedAt?: string;
  /** HTML with links, for example to the payment page. */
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

/** Formats the timestamp of a transaction, which is in UTC unless it contains another time zone. */
export const formatTransactionTime = (sent: string | undefined) => formatDateTime(sent, "Z");

/** Returns the fields that the search looks at. Amounts can be found both formatted and as sent by the back office. */
export const transactionSearchFields =
  (at: "createdAt" | "updatedAt") =>
  ({ status, amount, remark, method, kind, id, [at]: time }: Transaction) => [
    status,
    formatTransactionTime(time),
    amount,
    formatRawAmount(amount),
    remark,
    method,
    kind,
    kind && localised(kind),
    id,
  ];
