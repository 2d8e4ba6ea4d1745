/*
 * Renders one bet as a card: category and provider, times, game, ticket and amounts. Amounts stay
 * raw strings until they are formatted here, and each is coloured red by its own sign. The total
 * is worked out from two fields of the bet, and the details button opens a back office page
 * outside the app.
 */
import type { ReactNode } from "react";
import { openExternal } from "~/controls/outside/openExternal";
import { backOfficeUrl } from "~/core/api/headers";
import { joinPath } from "~/core/api/paths";
import { formatDateTime } from "~/core/dateTime";
import { localised, type TextKey, t } from "~/core/texts/texts";
import { formatRawAmount, isNegativeAmount, sumRawAmounts } from "~/money/formatRawAmount";
import styles from "./BetCard.module.css";
import { type Bet, betStatusKey } from "./betReport";

/**
 * `filled` selects the alternate background; the caller derives it from the position in the list.
 * The details button needs an `id`, because the address is built from it, so a bet without one has
 * no button.
 */
export function BetCard({ bet, filled }: { bet: Bet; filled: boolean }) {
  const { id, category, provider, game, ticket, stake, turnover, winLose, commission } = bet;
  // Can be missing. The card then shows "-" in the normal colour, while a status other than "WON"
  // is red.
  const status = betStatusKey(bet);
  // A missing commission counts as "0" here, so a bet with `winLose` "-10" and no commission is
  // summed as "-10" and "0". The line for win and commission still gets the original, possibly
  // missing value.
  const total = sumRawAmounts(winLose, commission ?? "0");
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
            onClick={() => void openExternal(backOfficeUrl(joinPath("bet_details", id)))}
          >
            {t("Bet Details")}
          </button>
        )}
      </div>
      <p>{`${t("Ticket Id")}: ${ticket ?? "-"}`}</p>
      <p>
        <time>{formatDateTime(bet.requestedAt)}</time>
      </p>
      <dl className={styles.values}>
        <LabelledValue label="Stake" red={isNegativeAmount(stake)}>
          {formatRawAmount(stake, "")}
        </LabelledValue>
        <LabelledValue label="Turnover" red={isNegativeAmount(turnover)}>
          {formatRawAmount(turnover, "")}
        </LabelledValue>
        <LabelledValue label="Status" red={!!status && status !== "WON"}>
          {status ? t(status) : "-"}
        </LabelledValue>
        <LabelledValue
          label="Member Win/Comm"
          red={isNegativeAmount(winLose) || isNegativeAmount(commission)}
        >
          {`${formatRawAmount(winLose, "")} / ${formatRawAmount(commission, "")}`}
        </LabelledValue>
        <LabelledValue label="Total" red={isNegativeAmount(total)}>
          {formatRawAmount(total, "")}
        </LabelledValue>
      </dl>
    </article>
  );
}

/**
 * `label` is a text key that is translated here, so callers pass the key and not finished text.
 * `red` is decided by the caller, because the status has no sign to go by.
 */
function LabelledValue({ label, red, children }: { label: TextKey; red: boolean; children: ReactNode }) {
  return (
    <div className={styles.line}>
      <dt>{t(label)}</dt>
      <dd className={red ? styles.red : ""}>{children}</dd>
    </div>
  );
}
