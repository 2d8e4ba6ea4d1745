/*
 * Lets the player choose a picture with a button or drop one on the field, and hands the result of
 * `toSmallPng` to the parent. Both ways go through `processPicture`, which picks, converts and
 * reports within one task. The parent owns the selected file, while this component remembers only
 * whether the last attempt was unreadable.
 */
import { type DragEvent, type RefObject, useState } from "react";
import { Button } from "~/controls/Button";
import { FieldFrame } from "~/controls/fields/FieldFrame";
import { useSingleTask } from "~/controls/useSingleTask";
import { t } from "~/core/texts/texts";
import { pickPicture, toSmallPng } from "~/platform/pictures";
import styles from "./ReferralApplicationPage.module.css";

type Props = {
  value: File | undefined;
  onChange: (picture: File) => void;
  error?: string | false;
  inputRef: RefObject<HTMLButtonElement | null>;
};

/** Image of the player's identity card or passport, selected or dropped here. The client doesn't store the image. */
export function IdentityPicture({ value, onChange, error, inputRef }: Props) {
  const [busy, run] = useSingleTask();
  const [unreadable, setUnreadable] = useState(false);

  const processPicture = (pick: () => Promise<File | undefined>) =>
    run(async () => {
      // Keeps two cases apart: a failed pick becomes null and leads to the error message, while
      // undefined means that nothing was picked.
      const picked = await pick().catch(() => null);
      // Leaves the earlier picture and any error message as they are.
      if (picked === undefined) return;
      // A null pick skips the conversion. If there is no picture in the end, `onChange` isn't
      // called, so the parent keeps its earlier one.
      const picture = picked && (await toSmallPng(picked));
      setUnreadable(!picture);
      if (picture) onChange(picture);
    });

  const handleDrop = (event: DragEvent) => {
    // Without this, the browser would handle the drop itself and might open the file in place of
    // the page.
    event.preventDefault();
    // Takes the first of several files. Dropped text brings no file, so `dropped` is undefined and
    // the task ends without an error.
    const [dropped] = event.dataTransfer.files;
    void processPicture(async () => dropped);
  };

  return (
    <FieldFrame
      label={t("IC / Passport")}
      error={unreadable ? t("We can't open this file as a picture. A screenshot of it will do.") : error}
    >
      {({ id, describedBy }) => (
        // biome-ignore lint/a11y/noStaticElementInteractions: players who can't drop a file can use the button
        <div className={styles.picture} onDragOver={(event) => event.preventDefault()} onDrop={handleDrop}>
          <Button
            id={id}
            ref={inputRef}
            className={styles.choose}
            busy={busy}
            aria-label={`${t("IC / Passport")}: ${t("chooseFile")}`}
            aria-describedby={describedBy}
            onClick={() => processPicture(() => pickPicture("gallery"))}
          >
            {t("chooseFile")}
          </Button>
          <span className={styles.fileName}>{value?.name ?? t("or drag and drop file here")}</span>
        </div>
      )}
    </FieldFrame>
  );
}
