import { useQuery } from "@tanstack/react-query";
import { formatAmount, parseLimit } from "~/core/amounts";
import { fetchData } from "~/core/api/fetchData";
import { forEverybody } from "~/core/api/queryClient";
import { integer, listOf, object, type Raw, text } from "~/core/records/read";

/** A bank of the site, with the limits of a deposit as they are shown. */
export type BankOption = {
  name: string;
  active: boolean;
  use?: "Deposit" | "Withdraw";
  least?: string;
  greatest?: string;
};

/** Words and fractions stay as they were sent. */
const limit = (value: unknown): string | undefined => {
  const amount = parseLimit(value);
  return amount !== undefined && Number.isInteger(amount) ? formatAmount(amount) : text(value);
};

export const readBankOption = ({ bank_name, trx_type_name, setting }: Raw): BankOption => {
  const { status, min_deposit, max_deposit } = object(setting) ?? {};
  return {
    name: text(bank_name) ?? "",
    active: integer(status) === 1,
    use: trx_type_name === "Deposit" || trx_type_name === "Withdraw" ? trx_type_name : undefined,
    least: limit(min_deposit),
    greatest: limit(max_deposit),
  };
};

export const useBankOptions = () =>
  useQuery({
    queryKey: ["info/faq-banking"],
    meta: forEverybody,
    queryFn: () =>
      fetchData("info/faq-banking", (data) => listOf(object(data)?.bankingOptionsList, readBankOption)),
  });
