/*
 * Shows a range of days on a button that opens `DateRangeSheet`. The range itself belongs to the
 * caller: the sheet passes a choice straight to `onChange`, and this component only remembers
 * whether the sheet is open.
 */
import { useId, useState } from "react";
import { MdCalendarToday } from "react-icons/md";
import { formatDate } from "~/core/dateTime";
import styles from "./DateRangeField.module.css";
import { DateRangeSheet } from "./DateRangeSheet";
import type { DateRange } from "./dateRanges";
import { FieldFrame, type FieldTexts } from "./FieldFrame";

type Props = FieldTexts & { value: DateRange; onChange: (range: DateRange) => void };

/** A range of days. A tap opens a choice of common ranges and two date fields. */
export function DateRangeField({ value, onChange, ...frame }: Props) {
  // The sheet calls `onClose` after a choice as well as without one, so `onChange` doesn't need to
  // reset this.
  const [open, setOpen] = useState(false);
  // The label gives the button its accessible name in place of its content, so the shown dates are
  // added as a description.
  const textId = useId();
  return (
    <FieldFrame {...frame}>
      {({ id, describedBy = "" }) => (
        <>
          <button
            type="button"
            id={id}
            className={`readable ${styles.field}`}
            aria-haspopup="dialog"
            aria-describedby={`${textId} ${describedBy}`}
            onClick={() => setOpen(true)}
          >
            <span id={textId} className={styles.text}>
              {`${formatDate(value.start)} - ${formatDate(value.end)}`}
            </span>
            <MdCalendarToday className={styles.icon} aria-hidden="true" />
          </button>
          <DateRangeSheet open={open} range={value} onChoose={onChange} onClose={() => setOpen(false)} />
        </>
      )}
    </FieldFrame>
  );
}
