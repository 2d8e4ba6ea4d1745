/*
 * Lays out the contents of pop-ups: a promotion with its remaining time, a single picture, a
 * banner and the frame of a user guide. The components keep no state and get no function for
 * closing. Their `Dialog.Title` and `Dialog.Close` find the surrounding dialog through React
 * context instead, so they must be rendered inside a Base UI dialog root.
 */
import { Dialog } from "@base-ui/react/dialog";
import type { ReactNode } from "react";
import { MdCancel, MdSchedule } from "react-icons/md";
import type { Promotion } from "~/core/records/promotion";
import { t } from "~/core/texts/texts";
import { IconButton } from "../IconButton";
import { NetworkPicture } from "../NetworkPicture";
import { HtmlContent } from "../outside/HtmlContent";
import styles from "./popups.module.css";
import { remainingTimeText } from "./remainingTime";

function CloseButton() {
  // `render` makes Base UI put its click handler and attributes on `IconButton` instead of adding
  // a button of its own, so `IconButton` has to pass them on.
  return <Dialog.Close render={<IconButton icon={MdCancel} label={t("Close")} className={styles.close} />} />;
}

type PromotionPopupProps = Pick<Promotion, "name" | "image" | "description" | "remaining">;

/**
 * Without `remaining`, the promotion has no time limit. That differs from an object without
 * amounts, which is shown as "-", and from one whose amounts are all 0, which is shown as
 * "Expired".
 */
export function PromotionPopup({ name, image, description, remaining }: PromotionPopupProps) {
  return (
    <div className={`readable ${styles.panel}`}>
      <CloseButton />
      {image && <NetworkPicture className={styles.picture} url={image} alt="" eager />}
      <Dialog.Title className={styles.name}>{name || t("Promotion")}</Dialog.Title>
      <p className={styles.time}>
        <MdSchedule aria-hidden="true" /> <span>{t("remainingTime")}</span>
      </p>
      <p className={styles.name}>{remaining ? remainingTimeText(remaining) : t("noTimeLimit")}</p>
      {description && <HtmlContent html={description} />}
    </div>
  );
}

/**
 * The hidden title gives the dialog a name for screen readers, since the picture is all that is
 * visible.
 */
export function ImagePopup({ url, name }: { url: string; name?: string }) {
  return (
    <div className={styles.bare}>
      <Dialog.Title className="visually-hidden">{name || t("Picture")}</Dialog.Title>
      <CloseButton />
      <NetworkPicture className={styles.picture} url={url} alt={name || t("Picture")} eager />
    </div>
  );
}

type BannerPopupProps = {
  image?: string;
  /** Called after a tap on the image, which also closes the pop-up. */
  onTap?: () => void;
  /** Shown instead of the image. */
  children?: ReactNode;
};

/**
 * `children` win over `image`, and `onTap` is then never called, because it belongs to the button
 * around the picture. A tap on that button runs `onTap` in addition to closing the dialog.
 */
export function BannerPopup({ image, onTap, children }: BannerPopupProps) {
  return (
    <div className={styles.bare}>
      <Dialog.Title className="visually-hidden">{t("Promotion")}</Dialog.Title>
      <CloseButton />
      {children ? (
        <div className={`readable ${styles.content}`}>{children}</div>
      ) : (
        <Dialog.Close onClick={onTap}>
          <NetworkPicture className={styles.picture} url={image} alt={t("Promotion")} eager />
        </Dialog.Close>
      )}
    </div>
  );
}

/** Dialog around a user guide. `children` are the guide's steps. */
export function UserGuideDialog({ children }: { children: ReactNode }) {
  // The title is visible here, so it serves both as the heading and as the dialog's accessible
  // name.
  return (
    <div className={styles.guide}>
      <header className={styles.guideBar}>
        <Dialog.Title className={styles.guideTitle}>{t("User Guide")}</Dialog.Title>
        <CloseButton />
      </header>
      {children}
    </div>
  );
}
