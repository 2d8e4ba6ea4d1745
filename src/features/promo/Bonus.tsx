import { useQuery } from "@tanstack/react-query";
import { openPopup } from "~/controls/dialogs/openPopup";
import { QueryContent } from "~/controls/QueryContent";
import { parseAmount, siteCurrency } from "~/core/amounts";
import type { RunningBonus } from "~/core/records/bonus";
import { t } from "~/core/texts/texts";
import styles from "./Bonus.module.css";
import { BonusCode } from "./BonusCode";
import { BonusHistory } from "./BonusHistory";
import { bonusAmount, myBonusQuery } from "./bonus";
import { DetailList, DetailRow } from "./DetailList";

/** The bonus that the player is playing for, or the way to one. */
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

/** "50000 x 5 = IDR 250000"; where the site doesn't tell how it comes about, the target alone. */
const sum = (credit: unknown, times: string | undefined, target: string | false | undefined) =>
  credit && times && target ? `${credit} x ${times} = ${siteCurrency()} ${target}` : target;

const inCurrency = (figure: string | false | undefined) => figure && `${siteCurrency()} ${figure}`;

function Progress({ bonus }: { bonus: RunningBonus }) {
  const { credit, winning } = bonus;
  const turnoverTarget = sum(credit, bonus.turnoverTimes, bonus.turnoverTarget);
  const winningTarget =
    winning?.target && sum(bonusAmount(parseAmount(credit)), winning.times, bonusAmount(winning.target));
  return (
    <DetailList>
      <DetailRow name={t("Bonus saya:")} below>
        {bonus.title}
      </DetailRow>
      <DetailRow name={t("Jenis Bonus:")}>{bonus.kind}</DetailRow>
      <DetailRow name={t("Jumlah Bonus:")}>{inCurrency(credit)}</DetailRow>
      <DetailRow name={t("Turnover Target:")}>{inCurrency(turnoverTarget)}</DetailRow>
      <DetailRow name={t("Turnover saat ini:")}>{inCurrency(bonus.reachedTurnover)}</DetailRow>
      <DetailRow name={t("Bonus Turnover Perputaran:")} below>
        {bonus.progress !== undefined && <ProgressBar percent={bonus.progress} />}
      </DetailRow>
      {winning && (
        <>
          <DetailRow name={t("Winning Target:")}>{winningTarget && inCurrency(winningTarget)}</DetailRow>
          <DetailRow name={t("Winning saat ini:")}>
            {inCurrency(winning.reached ? bonusAmount(winning.reached) : undefined)}
          </DetailRow>
        </>
      )}
    </DetailList>
  );
}

function ProgressBar({ percent }: { percent: number }) {
  const shown = Math.min(100, Math.max(0, percent));
  const words = `${shown.toFixed(2).replace(/0$/, "")} %`;
  return (
    <div
      className={styles.track}
      role="progressbar"
      aria-label={t("Bonus Turnover Perputaran:")}
      aria-valuenow={shown}
      aria-valuetext={words}
    >
      <div className={styles.fill} style={{ width: `${shown}%` }} />
      <span className={styles.percent}>{words}</span>
    </div>
  );
}
