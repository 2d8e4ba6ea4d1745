/*
 * Offers two ways to pick a promotion, a list and a code field, and shows the details of the
 * current one. What is chosen lives in the `state` passed in, and its `source` tells which way was
 * used. The two exclude each other: an applied code disables the list, and a choice from the list
 * hides the code field. Only whether the code field has been unfolded is stored here.
 */
import { useState } from "react";
import { Button } from "~/controls/Button";
import { Select } from "~/controls/fields/Select";
import { TextField } from "~/controls/fields/TextField";
import { formatMoney } from "~/core/amounts";
import { localised, t } from "~/core/texts/texts";
import type { DepositPromotion } from "./depositPromotions";
import styles from "./PromotionChoice.module.css";
import type { PromotionState } from "./usePromotion";

/**
 * If promotions aren't allowed, that message takes precedence over the one about a running
 * promotion.
 */
type Props = {
  state: PromotionState;
  offered: DepositPromotion[];
  /** Promotions of the chosen account are still loading and may replace the ones in `offered`. */
  loading?: boolean;
  /** Whether the site allows promotions for this player. */
  allowed: boolean;
  /** The player has an active promotion, which has to end before another one can start. */
  running: boolean;
};

/**
 * Limits what can be typed or pasted into the field. Codes picked from the list don't pass through
 * it.
 */
const maxCodeLength = 8;

/** Lets the player choose a promotion from a list or by its code, and shows its details. */
export function PromotionChoice({ state, offered, loading, allowed, running }: Props) {
  // An already chosen promotion stays visible, so that the player can remove it.
  if ((!allowed || running) && !state.code)
    return (
      <div>
        <p className={styles.label}>{t("Bonus")}</p>
        <p className={`readable ${allowed ? styles.running : `text-error ${styles.notAllowed}`}`}>
          {t(allowed ? "Under promotion" : "noPromoError")}
        </p>
      </div>
    );
  // Empty while a code is in use, so no offered entry is selected. The label then falls back to
  // the title of `state.promotion`, which also covers a chosen promotion that is no longer
  // offered.
  const chosen = state.source === "list" ? state.code : "";
  // Choosing the first entry of the list finds no promotion, so `state.choose` receives
  // `undefined`.
  return (
    <div className={styles.choice}>
      {offered.length > 0 && (
        <Select
          label={t("Bonus")}
          entries={[
            { value: "", label: t("chosepromo") },
            ...offered.map(({ code, title }) => ({ value: code, label: `${title} | ${code}` })),
          ]}
          selectedLabel={
            loading ? t("Loading") : (offered.find(({ code }) => code === chosen) ?? state.promotion)?.title
          }
          value={chosen}
          onChange={(picked) => state.choose(offered.find(({ code }) => code === picked))}
          disabled={loading || state.source === "code"}
        />
      )}
      {state.source !== "list" && <PromotionCode state={state} labelled={offered.length === 0} />}
      {state.promotion && <PromotionDetails promotion={state.promotion} onClear={state.clear} />}
    </div>
  );
}

function PromotionCode({ state, labelled }: { state: PromotionState; labelled: boolean }) {
  // A code that is already present shows the field without a tap. The field takes the focus only
  // if the player has opened it and it is still empty.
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
  // As long as the code is being checked, the button keeps its "apply" label and shows that it is
  // busy. It turns into "clear" once the code is in use.
  const applied = state.source === "code" && !state.checking;
  return (
    <TextField
      label={labelled ? t("Bonus") : t("enterPromoCode")}
      labelHidden={!labelled}
      hint={t("enterPromoCode")}
      value={state.code}
      onChange={state.enterCode}
      inputRef={state.field.inputRef}
      maxLength={maxCodeLength}
      readOnly={state.source === "code"}
      autoFocus={open && !state.code}
      autoComplete="off"
      autoCapitalize="none"
      spellCheck={false}
      enterKeyHint="done"
      onKeyDown={(event) => {
        // Enter applies the code instead of submitting the deposit.
        if (event.key !== "Enter") return;
        event.preventDefault();
        // Does nothing if a promotion is already in use, so Enter can't apply the same code twice.
        if (!state.source) state.apply();
      }}
      error={state.notApplied && t("applyPromoFirst")}
      after={
        <Button
          className={`readable ${styles.apply}`}
          busy={state.checking}
          onClick={applied ? state.clear : state.apply}
        >
          {t(applied ? "clear" : "apply")}
        </Button>
      }
    />
  );
}

function PromotionDetails({ promotion, onClear }: { promotion: DepositPromotion; onClear: () => void }) {
  // `min` and `max` are compared with `undefined` further down, so a limit of 0 still gets its
  // row, while a missing limit gets none.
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
      <dl className={styles.rows}>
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
