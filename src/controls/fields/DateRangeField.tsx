import { useId, useState } from "react";
import { MdCalendarToday } from "react-icons/md";
import { dayText } from "~/core/dateTime";
import styles from "./DateRangeField.module.css";
import { DateRangeSheet } from "./DateRangeSheet";
import type { DateRange } from "./dateRanges";
import { FieldFrame, type FieldTexts } from "./FieldFrame";

type Props = FieldTexts & { value: DateRange; onChange: (range: DateRange) => void };

/** A period in whole days. A tap offers the usual ones, and any two dates. */
export function DateRangeField({ value, onChange, ...frame }: Props) {
  const [open, setOpen] = useState(false);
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
              {`${dayText(value.start)} - ${dayText(value.end)}`}
            </span>
            <MdCalendarToday className={styles.icon} aria-hidden="true" />
          </button>
          <DateRangeSheet open={open} range={value} onChoose={onChange} onClose={() => setOpen(false)} />
        </>
      )}
    </FieldFrame>
  );
}
