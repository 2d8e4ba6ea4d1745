import { useState } from "react";
import { Button } from "~/controls/Button";
import { Select } from "~/controls/fields/Select";
import { TextField } from "~/controls/fields/TextField";
import { formatMoney } from "~/core/amounts";
import { localised, t } from "~/core/texts/texts";
import type { DepositPromotion } from "./depositPromotions";
import styles from "./PromotionChoice.module.css";
import type { PromotionState } from "./usePromotion";

type Props = {
  state: PromotionState;
  offered: DepositPromotion[];
  /** The chosen account's own promotions may still come in place of these. */
  awaited?: boolean;
  /** The site lets this player have promotions. */
  allowed: boolean;
  /** The player is in a promotion already, which has to end first. */
  running: boolean;
};

const longestCode = 8;

/** A promotion out of the list or by its code, and what it gives. */
export function PromotionChoice({ state, offered, awaited, allowed, running }: Props) {
  // A promotion that was chosen before the site ruled it out stays in sight: the player can take it back.
  if ((!allowed || running) && !state.code)
    return (
      <div>
        <p className={styles.label}>{t("Bonus")}</p>
        <p className={`readable ${allowed ? styles.running : `text-error ${styles.none}`}`}>
          {t(allowed ? "Under promotion" : "noPromoError")}
        </p>
      </div>
    );
  const chosen = state.by === "list" ? state.code : "";
  return (
    <div className={styles.choice}>
      {offered.length > 0 && (
        <Select
          label={t("Bonus")}
          entries={[
            { value: "", label: t("chosepromo") },
            ...offered.map(({ code, title }) => ({ value: code, label: `${title} | ${code}` })),
          ]}
          shown={
            awaited ? t("Loading") : (offered.find(({ code }) => code === chosen) ?? state.promotion)?.title
          }
          value={chosen}
          onChange={(picked) => state.choose(offered.find(({ code }) => code === picked))}
          disabled={awaited || state.by === "code"}
        />
      )}
      {state.by !== "list" && <PromotionCode state={state} labelled={offered.length === 0} />}
      {state.promotion && <PromotionDetails promotion={state.promotion} onClear={state.clear} />}
    </div>
  );
}

function PromotionCode({ state, labelled }: { state: PromotionState; labelled: boolean }) {
  const [open, setOpen] = useState(false);
  if (!open && !state.code)
    return (
      <p className={`readable ${styles.question}`}>
        <span>{t("havePromoCode")}</span>{" "}
        <button type="button" className={`readable ${styles.link}`} onClick={() => setOpen(true)}>
          {t("addHere")}
        </button>
      </p>
    );
  const applied = state.by === "code" && !state.asking;
  return (
    <TextField
      label={labelled ? t("Bonus") : t("enterPromoCode")}
      labelHidden={!labelled}
      hint={t("enterPromoCode")}
      value={state.code}
      onChange={state.type}
      inputRef={state.field.inputRef}
      maxLength={longestCode}
      readOnly={state.by === "code"}
      autoFocus={open && !state.code}
      autoComplete="off"
      autoCapitalize="none"
      spellCheck={false}
      enterKeyHint="done"
      onKeyDown={(event) => {
        // Here Enter applies the code; it doesn't send the deposit.
        if (event.key !== "Enter") return;
        event.preventDefault();
        if (!state.by) state.apply();
      }}
      error={state.forgotten && t("applyPromoFirst")}
      after={
        <Button
          className={`readable ${styles.apply}`}
          busy={state.asking}
          onClick={applied ? state.clear : state.apply}
        >
          {t(applied ? "clear" : "apply")}
        </Button>
      }
    />
  );
}

function PromotionDetails({ promotion, onClear }: { promotion: DepositPromotion; onClear: () => void }) {
  const { title, notes, afterTurnover, min, max } = promotion;
  return (
    <section className={styles.details} aria-label={t("promoDetails")}>
      <header className={styles.head}>
        <h3 className="readable">{title}</h3>
        <Button className={styles.remove} onClick={onClear}>
          {t("clearPromo")}
        </Button>
      </header>
      {notes && <p className={`readable red ${styles.notes}`}>{localised(notes)}</p>}
      <dl className={styles.facts}>
        <dt className="readable">{t("bonusType")}</dt>
        <dd className="readable">{t(afterTurnover ? "afterToBonus" : "beforeToBonus")}</dd>
        {min !== undefined && (
          <>
            <dt className="readable">{t("minDeposit")}</dt>
            <dd className="readable">{formatMoney(min)}</dd>
          </>
        )}
        {max !== undefined && (
          <>
            <dt className="readable">{t("maxBonus")}</dt>
            <dd className="readable">{formatMoney(max)}</dd>
          </>
        )}
      </dl>
    </section>
  );
}
