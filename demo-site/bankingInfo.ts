import { banks } from "./accountProviders.ts";
import type { BackOffice } from "./backOffice.ts";

/** Purpose and limits of each bank. The number formats differ, as on real sites. */
const bankSettings: Record<string, [kind: string, setting?: Record<string, unknown>]> = {
  BCA: ["Deposit", { status: 1, min_deposit: "50000.00", max_deposit: "25000000.00" }],
  MDR: ["Deposit", { status: 1, min_deposit: "100.000" }],
  BNI: ["Withdraw", { status: 1, min_deposit: null, max_deposit: null }],
  BRI: ["Deposit", { status: 2, min_deposit: "10000", max_deposit: "5000000" }],
  HISB: ["Withdraw"],
};

/** Table of banks on the FAQ page, which guests can load, too. */
export const addBankingInfoEndpoints = (backOffice: BackOffice) => {
  backOffice.get("/info/faq-banking", (c) => {
    const bankingOptionsList = Object.entries(bankSettings).map(([code, [trx_type_name, setting]]) => ({
      ...banks[code],
      trx_type_name,
      ...(setting && { setting }),
    }));
    return c.json({ data: { bankingOptionsList, isUseAF: false, ty: "bank", pg: "" } });
  });
};
