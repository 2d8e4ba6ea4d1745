/*
 * Lets the player pick a receipt image from the gallery or the camera, and previews it. The form
 * owns the file: this component receives it as `value` and reports changes through `onChange`,
 * with `undefined` for removal. Only the message about an unreadable image is kept here.
 */
import { useEffect, useState } from "react";
import { MdClose, MdPhotoCamera, MdPhotoLibrary } from "react-icons/md";
import { Button } from "~/controls/Button";
import { IconButton } from "~/controls/IconButton";
import { showToast } from "~/controls/toast";
import type { useSingleTask } from "~/controls/useSingleTask";
import { t } from "~/core/texts/texts";
import { NotAnImageError, type PictureSource, pickPicture } from "~/platform/pictures";
import styles from "./ReceiptField.module.css";

type Props = {
  value: File | undefined;
  onChange: (receipt: File | undefined) => void;
  /** Shared with the form, which can't be sent until the chosen image has loaded. */
  picker: ReturnType<typeof useSingleTask>;
};

/** Lets the player attach an image of the payment receipt. */
export function ReceiptField({ value, onChange, picker: [busy, runPicker] }: Props) {
  const [isInvalidImage, setIsInvalidImage] = useState(false);
  // Both buttons run through the same task, so its busy flag covers them together.
  const pick = (source: PictureSource) =>
    runPicker(async () => {
      // Removes the message of an earlier attempt, which would otherwise remain next to a valid
      // image.
      setIsInvalidImage(false);
      try {
        const picked = await pickPicture(source);
        // If the player cancels, the previous image stays.
        if (picked) onChange(picked);
      } catch (error) {
        // A file that isn't an image leaves a lasting message in the field, while other failures
        // show a passing toast. Neither calls `onChange`, so an image attached before is kept.
        if (error instanceof NotAnImageError) setIsInvalidImage(true);
        else showToast(t("Something went wrong!"));
      }
    });
  return (
    <fieldset className={styles.field}>
      <legend>{t("TransferRecipt")}</legend>
      <div className={styles.box}>
        <Button className={styles.pick} busy={busy} onClick={() => pick("gallery")}>
          <MdPhotoLibrary aria-hidden="true" /> <span>{t("Gallery")}</span>
        </Button>
        <Button className={styles.pick} disabled={busy} onClick={() => pick("camera")}>
          <MdPhotoCamera aria-hidden="true" /> <span>{t("Camera")}</span>
        </Button>
        {value && <Preview picture={value} onRemove={() => onChange(undefined)} />}
      </div>
      {isInvalidImage && (
        <p className={`readable text-error ${styles.error}`} role="alert">
          {t("We can't open this file as a picture. A screenshot of it will do.")}
        </p>
      )}
    </fieldset>
  );
}

function Preview({ picture, onRemove }: { picture: File; onRemove: () => void }) {
  // Undefined on the first render, because the effect creates the URL only afterwards.
  const [url, setUrl] = useState<string>();
  useEffect(() => {
    const url = URL.createObjectURL(picture);
    setUrl(url);
    // An object URL keeps its file in memory until it is revoked. The cleanup runs when another
    // picture replaces this one and when the preview is removed.
    return () => URL.revokeObjectURL(url);
  }, [picture]);
  return (
    <div className={styles.preview}>
      <img src={url} alt={picture.name} />
      <IconButton className={styles.remove} icon={MdClose} label={t("Remove")} onClick={onRemove} />
    </div>
  );
}
