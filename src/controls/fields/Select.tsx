/*
 * A select field with a label, an error and a popup list, built on Base UI. The caller owns the
 * value, while the open state is kept here, so that both Base UI and the layer handling can close
 * the list. An unknown value is treated like no value throughout.
 */
import { Select as Base } from "@base-ui/react/select";
import { type ReactNode, type Ref, useState } from "react";
import { MdArrowDropDown } from "react-icons/md";
import { t } from "~/core/texts/texts";
import { useLayer } from "../layers";
import { FieldFrame, type FieldTexts } from "./FieldFrame";
import styles from "./Select.module.css";

type Props = FieldTexts & {
  entries: readonly { value: string; label: ReactNode }[];
  /** If this is `undefined` or not among the entries, the placeholder is shown. */
  value: string | undefined;
  /**
   * Not called with `null`, so callers only receive values from `entries`.
   */
  onChange: (value: string) => void;
  placeholder?: string;
  /** Shown in the closed field instead of the selected entry's label, which may be too long. */
  selectedLabel?: ReactNode;
  /**
   * The field is also disabled while `entries` is empty, because there would be nothing to open.
   */
  disabled?: boolean;
  inputRef?: Ref<HTMLButtonElement>;
};

/**
 * `frame` holds the texts for `FieldFrame`. Its `error` is read again for the trigger, which needs
 * it for its style and `aria-invalid`.
 */
export function Select({
  entries,
  value,
  onChange,
  placeholder,
  selectedLabel,
  disabled,
  inputRef,
  ...frame
}: Props) {
  const [open, setOpen] = useState(false);
  // Registers the open list as a layer, with a function that closes it.
  useLayer(open, () => setOpen(false));
  // With the entries `a` and `b`, the value `c` finds nothing: Base UI then gets `null`, which
  // means no selection but keeps the component controlled, whereas `undefined` would not.
  // `selectedLabel` is ignored in this case too, so a caller may build it from an entry that
  // doesn't exist, as `CountryCode` does.
  const chosen = entries.find((entry) => entry.value === value);

  return (
    <FieldFrame {...frame}>
      {({ id, describedBy }) => (
        <Base.Root
          value={chosen?.value ?? null}
          onValueChange={(picked) => picked !== null && onChange(picked)}
          open={open}
          onOpenChange={setOpen}
          disabled={disabled || entries.length === 0}
        >
          <Base.Trigger
            ref={inputRef}
            id={id}
            className={`${styles.field} ${frame.error ? styles.wrong : ""}`}
            aria-invalid={!!frame.error}
            aria-describedby={describedBy}
          >
            <span className={chosen ? styles.chosen : styles.placeholder}>
              {(chosen && (selectedLabel ?? chosen.label)) ?? placeholder ?? t("---Please select---")}
            </span>
            <MdArrowDropDown className={styles.arrow} aria-hidden="true" />
          </Base.Trigger>
          <Base.Portal>
            <Base.Positioner
              className={styles.positioner}
              sideOffset={5}
              align="start"
              alignItemWithTrigger={false}
              collisionBoundary={document.body}
              collisionPadding={10}
            >
              <Base.Popup className={styles.list}>
                {entries.map((entry) => (
                  <Base.Item key={entry.value} value={entry.value} className={styles.entry}>
                    <Base.ItemText>{entry.label}</Base.ItemText>
                  </Base.Item>
                ))}
              </Base.Popup>
            </Base.Positioner>
          </Base.Portal>
        </Base.Root>
      )}
    </FieldFrame>
  );
}
