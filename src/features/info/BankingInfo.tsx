/*
 * Shows introductory texts and a table of the banks with their status, methods and limits. The
 * bank list comes from a query, and `QueryContent` renders the table from its result or shows a
 * message if there are no banks. Each bank takes up two table rows, one for deposits and one for
 * withdrawals.
 */
import { QueryContent } from "~/controls/QueryContent";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./BankingInfo.module.css";
import { type BankOption, useBankOptions } from "./bankOptions";

export function BankingInfo() {
  const banks = useBankOptions();
  return (
    <div className={`readable ${styles.panel}`}>
      <p>{t("bankingheader1")}</p>
      <h2 className={styles.heading}>{t("bankingheader2")}</h2>
      <p>{t("bankingheader3")}</p>
      <QueryContent query={banks} empty={t("No banks are listed at the moment.")}>
        {(list) => <BankTable banks={list} />}
      </QueryContent>
    </div>
  );
}

/**
 * A cell with `colSpan` heads a group of columns, so it gets the scope "colgroup". The spans are
 * also passed on to the `th` element.
 */
const HeaderCell = ({ text, ...spans }: { text: TextKey; rowSpan?: number; colSpan?: number }) => (
  <th scope={spans.colSpan ? "colgroup" : "col"} className="readable" {...spans}>
    {t(text)}
  </th>
);

/**
 * The table has six columns: four headers span both header rows, and the limit header spans Min
 * and Max below it. Each bank has its own `tbody`, so that its name can be the header of a row
 * group and span both rows. A bank's method appears only in the row that matches its transaction
 * type, with "-" in the other. A missing limit is also shown as "-".
 */
function BankTable({ banks }: { banks: BankOption[] }) {
  return (
    <div className={styles.frame}>
      <table className={styles.table}>
        <thead>
          <tr>
            <HeaderCell text="Bank Name" rowSpan={2} />
            <HeaderCell text="Status" rowSpan={2} />
            <HeaderCell text="Transaction" rowSpan={2} />
            <HeaderCell text="Banking Method" rowSpan={2} />
            <HeaderCell text="Transaction Limit" colSpan={2} />
          </tr>
          <tr>
            <HeaderCell text="Min" />
            <HeaderCell text="Max" />
          </tr>
        </thead>
        {banks.map(({ name, active, transactionType, min = "-", max = "-" }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a bank may be listed twice
          <tbody key={index} className="readable">
            <tr>
              <th scope="rowgroup" rowSpan={2} className="readable">
                {name}
              </th>
              <td rowSpan={2}>{t(active ? "Active" : "In-Active")}</td>
              <td>{t("Deposit")}</td>
              <td>{transactionType === "Deposit" ? t("Deposit") : "-"}</td>
              <td>{min}</td>
              <td>{max}</td>
            </tr>
            <tr>
              <td>{t("Withdrawal")}</td>
              <td>{transactionType === "Withdraw" ? t("Withdraw") : "-"}</td>
              <td>-</td>
              <td>-</td>
            </tr>
          </tbody>
        ))}
      </table>
    </div>
  );
}
