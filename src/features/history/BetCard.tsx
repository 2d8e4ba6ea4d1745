import type { ReactNode } from "react";
import { openExternal } from "~/controls/outside/openExternal";
import { backOfficeAddress } from "~/core/api/headers";
import { joinPath } from "~/core/api/paths";
import { formatDateTime } from "~/core/dateTime";
import { localised, type TextKey, t } from "~/core/texts/texts";
import { isLoss, shownAmount, sumOf } from "~/money/shownAmount";
import styles from "./BetCard.module.css";
import { type Bet, betStatusWord } from "./betReport";

export function BetCard({ bet, filled }: { bet: Bet; filled: boolean }) {
  const { id, category, provider, game, ticket, stake, turnover, winLose, commission } = bet;
  const status = betStatusWord(bet);
  const total = sumOf(winLose, commission ?? "0");
  return (
    <article className={`readable ${styles.card} ${filled ? styles.filled : ""}`}>
      <header className={styles.line}>
        <span className={styles.kind}>
          {[category && localised(category), provider].filter(Boolean).join(" - ") || "-"}
        </span>
        <time>{formatDateTime(bet.createdAt)}</time>
      </header>
      <div className={styles.line}>
        <h2 className={styles.game}>{game ?? "-"}</h2>
        {id && (
          <button
            type="button"
            className={`readable ${styles.details}`}
            onClick={() => void openExternal(backOfficeAddress(joinPath("bet_details", id)))}
          >
            {t("Bet Details")}
          </button>
        )}
      </div>
      <p>{`${t("Ticket Id")}: ${ticket ?? "-"}`}</p>
      <p>
        <time>{formatDateTime(bet.requestedAt)}</time>
      </p>
      <dl className={styles.figures}>
        <Figure label="Stake" red={isLoss(stake)}>
          {shownAmount(stake, "")}
        </Figure>
        <Figure label="Turnover" red={isLoss(turnover)}>
          {shownAmount(turnover, "")}
        </Figure>
        <Figure label="Status" red={!!status && status !== "WON"}>
          {status ? t(status) : "-"}
        </Figure>
        <Figure label="Member Win/Comm" red={isLoss(winLose) || isLoss(commission)}>
          {`${shownAmount(winLose, "")} / ${shownAmount(commission, "")}`}
        </Figure>
        <Figure label="Total" red={isLoss(total)}>
          {shownAmount(total, "")}
        </Figure>
      </dl>
    </article>
  );
}

function Figure({ label, red, children }: { label: TextKey; red: boolean; children: ReactNode }) {
  return (
    <div className={styles.line}>
      <dt>{t(label)}</dt>
      <dd className={red ? styles.red : ""}>{children}</dd>
    </div>
  );
}
