import { Dialog } from "@base-ui/react/dialog";
import { t } from "~/core/texts/texts";
import type { Fields } from "~/platform/links";
import { openExternal } from "../outside/openExternal";
import styles from "./offerLink.module.css";
import { openPopup } from "./openPopup";

/** A browser that has blocked a new tab opens it when the player himself taps a link. `text` says what waits there. */
export const offerLink = (name: string, address: string, text: string, fields?: Fields): void => {
  openPopup((close) => (
    <div className={`readable ${styles.card}`}>
      <Dialog.Title className={styles.title}>{name}</Dialog.Title>
      <p>{text}</p>
      <a
        className={`readable ${styles.link}`}
        href={address}
        target="_blank"
        rel="noopener noreferrer"
        onClick={(event) => {
          event.preventDefault();
          close();
          void openExternal(address, fields);
        }}
      >
        {t("Open {name}", { name })}
      </a>
    </div>
  ));
};
