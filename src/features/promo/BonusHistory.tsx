import { Dialog } from "@base-ui/react/dialog";
import { useQuery } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { MdClose } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { QueryContent } from "~/controls/QueryContent";
import type { BonusRecord } from "~/core/records/bonus";
import { localised, t } from "~/core/texts/texts";
import styles from "./BonusHistory.module.css";
import { bonusHistoryQuery, formatBonusAmount } from "./bonusRequests";

/** Dialog with the player's latest bonuses. */
export function BonusHistory({ onClose }: { onClose: () => void }) {
  const history = useQuery(bonusHistoryQuery);
  return (
    <div className={`readable ${styles.panel}`}>
      <header className={styles.header}>
        <Dialog.Title className={styles.title}>{t("Bonus history (Last 10 records)")}</Dialog.Title>
        <IconButton icon={MdClose} label={t("Close")} onClick={onClose} />
      </header>
      <div className={styles.content}>
        <QueryContent query={history} empty={t("No data found")}>
          {(records) => (
            <ol className={styles.list}>
              {records.map((record, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: records have no id
                <Card key={index} number={index + 1} record={record} />
              ))}
            </ol>
          )}
        </QueryContent>
      </div>
    </div>
  );
}

function Card({ number, record }: { number: number; record: BonusRecord }) {
  const rows: [name: string, value: ReactNode][] = [
    [t("Bonus Event"), record.event],
    [t("Bonus Credit Amount"), formatBonusAmount(record.credit)],
    [t("Turnover Multiply"), record.turnoverTimes && `x${record.turnoverTimes}`],
    [t("Turnover Target"), formatBonusAmount(record.turnoverTarget)],
    [t("Reached Turnover"), formatBonusAmount(record.reachedTurnover)],
    [t("Winning Multiply"), `x${record.winningTimes}`],
    [t("Reached Winning"), formatBonusAmount(record.reachedWinning)],
    [t("Winning Target"), formatBonusAmount(record.winningTarget)],
    [t("Created Date"), record.createdAt],
    [t("Bonus End Date"), record.endsAt],
    [t("Status"), record.status && <span className={styles.status}>{localised(record.status)}</span>],
  ];
  return (
    <li className={styles.card}>
      <b className={styles.number}>{number}</b>
      <dl className={styles.rows}>
        {rows.map(([name, value]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{value || "-"}</dd>
          </div>
        ))}
      </dl>
    </li>
  );
}
