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

const Head = ({ text, ...spans }: { text: TextKey; rowSpan?: number; colSpan?: number }) => (
  <th scope={spans.colSpan ? "colgroup" : "col"} className="readable" {...spans}>
    {t(text)}
  </th>
);

function BankTable({ banks }: { banks: BankOption[] }) {
  return (
    <div className={styles.frame}>
      <table className={styles.table}>
        <thead>
          <tr>
            <Head text="Bank Name" rowSpan={2} />
            <Head text="Status" rowSpan={2} />
            <Head text="Transaction" rowSpan={2} />
            <Head text="Banking Method" rowSpan={2} />
            <Head text="Transaction Limit" colSpan={2} />
          </tr>
          <tr>
            <Head text="Min" />
            <Head text="Max" />
          </tr>
        </thead>
        {banks.map(({ name, active, use, least = "-", greatest = "-" }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a bank may stand there twice
          <tbody key={index} className="readable">
            <tr>
              <th scope="rowgroup" rowSpan={2} className="readable">
                {name}
              </th>
              <td rowSpan={2}>{t(active ? "Active" : "In-Active")}</td>
              <td>{t("Deposit")}</td>
              <td>{use === "Deposit" ? t("Deposit") : "-"}</td>
              <td>{least}</td>
              <td>{greatest}</td>
            </tr>
            <tr>
              <td>{t("Withdrawal")}</td>
              <td>{use === "Withdraw" ? t("Withdraw") : "-"}</td>
              <td>-</td>
              <td>-</td>
            </tr>
          </tbody>
        ))}
      </table>
    </div>
  );
}
