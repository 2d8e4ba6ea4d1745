import { useQuery } from "@tanstack/react-query";
import { openPopup } from "~/controls/dialogs/openPopup";
import { QueryContent } from "~/controls/QueryContent";
import { parseAmount, siteCurrency } from "~/core/amounts";
import type { RunningBonus } from "~/core/records/bonus";
import { t } from "~/core/texts/texts";
import styles from "./Bonus.module.css";
import { BonusCode } from "./BonusCode";
import { BonusHistory } from "./BonusHistory";
import { formatBonusAmount, myBonusQuery } from "./bonusRequests";
import { DetailList, DetailRow } from "./DetailList";

/** Shows the player's active bonus. Players without an active bonus can enter a bonus code. */
export function Bonus() {
  const bonus = useQuery(myBonusQuery);
  return (
    <div className={styles.page}>
      <button
        type="button"
        className={`readable ${styles.history}`}
        onClick={() => openPopup((close) => <BonusHistory onClose={close} />)}
      >
        {t("Catatan Bonus")}
      </button>
      <QueryContent query={bonus}>
        {({ running, mayApply }) => (
          <>
            <Progress bonus={running ?? {}} />
            {mayApply && <BonusCode />}
          </>
        )}
      </QueryContent>
    </div>
  );
}

/** Formats a target like "50000 x 5 = IDR 250000". If the amount or the factor is missing, returns only the target. */
const formatTarget = (credit: unknown, times: string | undefined, target: string | false | undefined) =>
  credit && times && target ? `${credit} x ${times} = ${siteCurrency()} ${target}` : target;

const withCurrency = (amount: string | false | undefined) => amount && `${siteCurrency()} ${amount}`;

function Progress({ bonus }: { bonus: RunningBonus }) {
  const { credit, winning } = bonus;
  const turnoverTarget = formatTarget(credit, bonus.turnoverTimes, bonus.turnoverTarget);
  const winningTarget =
    winning?.target &&
    formatTarget(formatBonusAmount(parseAmount(credit)), winning.times, formatBonusAmount(winning.target));
  return (
    <DetailList>
      <DetailRow name={t("Bonus saya:")} below>
        {bonus.title}
      </DetailRow>
      <DetailRow name={t("Jenis Bonus:")}>{bonus.kind}</DetailRow>
      <DetailRow name={t("Jumlah Bonus:")}>{withCurrency(credit)}</DetailRow>
      <DetailRow name={t("Turnover Target:")}>{withCurrency(turnoverTarget)}</DetailRow>
      <DetailRow name={t("Turnover saat ini:")}>{withCurrency(bonus.reachedTurnover)}</DetailRow>
      <DetailRow name={t("Bonus Turnover Perputaran:")} below>
        {bonus.progress !== undefined && <ProgressBar percent={bonus.progress} />}
      </DetailRow>
      {winning && (
        <>
          <DetailRow name={t("Winning Target:")}>{winningTarget && withCurrency(winningTarget)}</DetailRow>
          <DetailRow name={t("Winning saat ini:")}>
            {withCurrency(winning.reached ? formatBonusAmount(winning.reached) : undefined)}
          </DetailRow>
        </>
      )}
    </DetailList>
  );
}

function ProgressBar({ percent }: { percent: number }) {
  const shown = Math.min(100, Math.max(0, percent));
  const label = `${shown.toFixed(2).replace(/0$/, "")} %`;
  return (
    <div
      className={styles.track}
      role="progressbar"
      aria-label={t("Bonus Turnover Perputaran:")}
      aria-valuenow={shown}
      aria-valuetext={label}
    >
      <div className={styles.fill} style={{ width: `${shown}%` }} />
      <span className={styles.percent}>{label}</span>
    </div>
  );
}
