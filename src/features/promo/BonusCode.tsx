import { type FormEvent, useLayoutEffect, useRef, useState } from "react";
import { Button } from "~/controls/Button";
import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { showDialog } from "~/controls/dialogs/dialogs";
import { TextField } from "~/controls/fields/TextField";
import { focusContent } from "~/controls/focusContent";
import { useSingleTask } from "~/controls/useSingleTask";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { type BonusCodeEvent, readBonusCodeEvent } from "~/core/records/bonus";
import { sessionNumber } from "~/core/session";
import { t } from "~/core/texts/texts";
import { refreshWalletBalance } from "~/money/balance";
import { showOutcome } from "~/money/showOutcome";
import styles from "./BonusCode.module.css";
import { applyBonus, checkBonusCode, reloadMyBonus } from "./bonusRequests";

/** Looks up a bonus code and starts its bonus. */
export function BonusCode() {
  const [code, setCode] = useState("");
  const [event, setEvent] = useState<BonusCodeEvent>();
  const [checking, check] = useSingleTask();
  const [applying, apply] = useSiteMutation("bonus");
  const eventRef = useRef<HTMLElement>(null);

  // Scrolls to the bonus, because on small phones, it may be below the visible area or behind the keyboard.
  useLayoutEffect(() => {
    if (!event || !eventRef.current) return;
    focusContent(eventRef.current);
    eventRef.current.scrollIntoView({ block: "nearest" });
  }, [event]);

  const submit = (submitted: FormEvent) => {
    submitted.preventDefault();
    const typed = code.trim();
    if (!typed || applying) return;
    check(async () => {
      const result = await checkBonusCode(typed);
      if (!acceptedOrWarn(result)) return;
      const bonus = readBonusCodeEvent(result.data.data);
      setEvent(bonus);
      if (!bonus) void showDialog({ kind: "warning", message: "No data found" });
    });
  };

  return (
    <>
      <form className={styles.form} onSubmit={submit}>
        <TextField
          label={t("Terapkan Bonus")}
          value={code}
          onChange={setCode}
          autoCapitalize="none"
          autoComplete="off"
          spellCheck={false}
          enterKeyHint="search"
        />
        <Button type="submit" className={styles.check} busy={checking} disabled={applying}>
          {t("Memeriksa")}
        </Button>
      </form>
      {event && (
        <section ref={eventRef} className={styles.event} tabIndex={-1}>
          <h2>{event.title}</h2>
          <dl>
            <Row name={t("Jenis Bonus")}>{event.kind}</Row>
            <Row name={t("Kelipatan Jumlah Turnover")}>{event.turnovers && `x${event.turnovers}`}</Row>
            <Row name={t("Kredit Bonus Maks")}>{event.maxCredit?.toFixed(2)}</Row>
          </dl>
          <Button
            className={styles.apply}
            busy={applying}
            disabled={checking}
            onClick={() => apply(() => startBonus(event))}
          >
            {t("Apply")}
          </Button>
        </section>
      )}
    </>
  );
}

const Row = ({ name, children }: { name: string; children: string | undefined }) => (
  <div>
    <dt>{name}</dt>
    <dd>{children && <span>{children}</span>}</dd>
  </div>
);

const startBonus = async (event: BonusCodeEvent) => {
  const session = sessionNumber();
  const result = await applyBonus(event);
  if (!result) return;
  const { outcome, message = "Success" } = result;
  // Reloads the active bonus. After an unknown outcome, the active bonus shows whether the request was a success. After
  // a refusal, the page may have to show another active bonus.
  const [current] = outcome === "unsent" ? [] : await Promise.all([reloadMyBonus(), refreshWalletBalance()]);
  if (sessionNumber() !== session) return;
  const isRunning = outcome === "unknown" && current?.running;
  void showOutcome(
    isRunning ? { ...result, outcome: "accepted", message: "bonusRuns" } : { ...result, message },
  );
};
