/*
 * A dialog for choosing a range of days. It starts with a list of ready-made ranges, and its last
 * entry swaps the list for a form with two dates. Both ways end in the same `choose` function,
 * which reports the range and then closes the sheet.
 */
import { Dialog } from "@base-ui/react/dialog";
import { type FormEvent, useState } from "react";
import { formatDate } from "~/core/dateTime";
import { t } from "~/core/texts/texts";
import { Button } from "../Button";
import { useLayer } from "../layers";
import styles from "./DateRangeSheet.module.css";
import { type DateRange, dateRanges, parseDateRange } from "./dateRanges";

type Props = {
  open: boolean;
  range: DateRange;
  onChoose: (range: DateRange) => void;
  /** Called after `onChoose`, and if the player closes the sheet without a choice. */
  onClose: () => void;
};

export function DateRangeSheet({ open, onChoose, onClose, range }: Props) {
  // Registers the open sheet as a layer, with `onClose` as the way to close it.
  useLayer(open, onClose);
  const choose = (chosen: DateRange) => {
    onChoose(chosen);
    onClose();
  };
  return (
    <Dialog.Root open={open} onOpenChange={(opens) => opens || onClose()}>
      <Dialog.Portal>
        <Dialog.Backdrop className={styles.backdrop} />
        <Dialog.Popup className={`readable ${styles.sheet}`}>
          <Dialog.Title className="visually-hidden">{t("DateRange")}</Dialog.Title>
          <Choices range={range} onChoose={choose} />
        </Dialog.Popup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

/**
 * `Object.keys` returns plain strings, hence the assertion. The order of the keys in `dateRanges`
 * is the order of the buttons, and each key is also the text key of its button.
 */
const names = Object.keys(dateRanges) as (keyof typeof dateRanges)[];

/**
 * A ready-made range is calculated at the tap, not while rendering, so a sheet that stays open
 * past midnight still uses the current day.
 */
function Choices({ range, onChoose }: Pick<Props, "range" | "onChoose">) {
  const [picking, setPicking] = useState(false);
  if (picking) return <TwoDates range={range} onChoose={onChoose} />;
  return (
    <>
      {names.map((name) => (
        <button
          key={name}
          type="button"
          className={styles.choice}
          onClick={() => onChoose(dateRanges[name](new Date()))}
        >
          {t(name)}
        </button>
      ))}
      <button type="button" className={styles.choice} onClick={() => setPicking(true)}>
        {t("customMonthHint")}
      </button>
    </>
  );
}

function TwoDates({ range, onChoose }: Pick<Props, "range" | "onChoose">) {
  // Both dates are kept as text, because that is what a date input reads and writes. Such an input
  // only accepts the form `2030-01-31`, so `formatDate` has to return it.
  const [first, setFirst] = useState(formatDate(range.start));
  const [last, setLast] = useState(formatDate(range.end));
  // Recalculated on each render. Without a valid range, the button is disabled, and the message
  // about the order only appears once both dates are filled in.
  const picked = parseDateRange(first, last);
  const year = new Date().getFullYear();
  // In 2030, the limits are `1980-01-01` and `2080-01-01`. The second input replaces `min` with
  // the first date.
  const limits = { min: `${year - 50}-01-01`, max: `${year + 50}-01-01` };

  // Without `preventDefault`, the browser would send the form itself and load a page.
  const apply = (event: FormEvent) => {
    event.preventDefault();
    if (picked) onChoose(picked);
  };
  return (
    <form className={styles.dates} onSubmit={apply}>
      <label>
        <span>{t("First day")}</span>
        <input type="date" required {...limits} value={first} onChange={(e) => setFirst(e.target.value)} />
      </label>
      <label>
        <span>{t("Last day")}</span>
        <input
          type="date"
          required
          {...limits}
          min={first}
          value={last}
          onChange={(e) => setLast(e.target.value)}
        />
      </label>
      <p className={styles.error} role="status">
        {first && last && !picked && t("The last day lies before the first.")}
      </p>
      <Button type="submit" className={styles.apply} disabled={!picked}>
        {t("Apply")}
      </Button>
    </form>
  );
}
