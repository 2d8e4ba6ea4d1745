import { useEffect, useState } from "react";
import { MdClose, MdPhotoCamera, MdPhotoLibrary } from "react-icons/md";
import { Button } from "~/controls/Button";
import { IconButton } from "~/controls/IconButton";
import { showToast } from "~/controls/toast";
import type { useSending } from "~/controls/useSending";
import { t } from "~/core/texts/texts";
import { NoPicture, type PictureSource, pickPicture } from "~/platform/pictures";
import styles from "./ReceiptField.module.css";

type Props = {
  value: File | undefined;
  onChange: (receipt: File | undefined) => void;
  /** Busy until the picked picture is there: without it the form mustn't go out. */
  picking: ReturnType<typeof useSending>;
};

/** One picture that shows the payment. */
export function ReceiptField({ value, onChange, picking: [busy, work] }: Props) {
  const [refused, setRefused] = useState(false);
  const pick = (source: PictureSource) =>
    work(async () => {
      setRefused(false);
      try {
        const picked = await pickPicture(source);
        // A player who changes his mind keeps the picture that he had.
        if (picked) onChange(picked);
      } catch (error) {
        if (error instanceof NoPicture) setRefused(true);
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
      {refused && (
        <p className={`readable text-error ${styles.refused}`} role="alert">
          {t("We can't open this file as a picture. A screenshot of it will do.")}
        </p>
      )}
    </fieldset>
  );
}

function Preview({ picture, onRemove }: { picture: File; onRemove: () => void }) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    const made = URL.createObjectURL(picture);
    setAddress(made);
    return () => URL.revokeObjectURL(made);
  }, [picture]);
  return (
    <div className={styles.preview}>
      <img src={address} alt={picture.name} />
      <IconButton className={styles.remove} icon={MdClose} label={t("Remove")} onClick={onRemove} />
    </div>
  );
}
