/*
 * Loads the site's banks and turns each raw record into a typed option with limits ready for
 * display. The query fetches the list, and the reader tolerates missing or unknown fields instead
 * of rejecting the record.
 */
import { useQuery } from "@tanstack/react-query";
import { formatAmount, parseLimit } from "~/core/amounts";
import { fetchData } from "~/core/api/fetchData";
import { publicData } from "~/core/api/queryClient";
import { integer, listOf, object, type Raw, text } from "~/core/records/read";

/** A bank of the site, with formatted deposit limits. */
export type BankOption = {
  name: string;
  active: boolean;
  transactionType?: "Deposit" | "Withdraw";
  min?: string;
  max?: string;
};

/** Formats integer amounts. Texts and amounts with decimals stay as the back office sends them. */
const formatLimit = (value: unknown): string | undefined => {
  // "50000.00" is read as the integer 50000 and becomes "50,000", whereas "0.001" isn't an integer
  // and is returned as it came.
  const amount = parseLimit(value);
  return amount !== undefined && Number.isInteger(amount) ? formatAmount(amount) : text(value);
};

export const readBankOption = ({ bank_name, trx_type_name, setting }: Raw): BankOption => {
  // Without settings both limits are `undefined` and the bank counts as inactive, because only
  // status 1, as a number or a text, is active.
  const { status, min_deposit, max_deposit } = object(setting) ?? {};
  return {
    name: text(bank_name) ?? "",
    active: integer(status) === 1,
    transactionType: trx_type_name === "Deposit" || trx_type_name === "Withdraw" ? trx_type_name : undefined,
    min: formatLimit(min_deposit),
    max: formatLimit(max_deposit),
  };
};

export const useBankOptions = () =>
  useQuery({
    queryKey: ["info/faq-banking"],
    meta: publicData,
    queryFn: () =>
      fetchData("info/faq-banking", (data) => listOf(object(data)?.bankingOptionsList, readBankOption)),
  });
