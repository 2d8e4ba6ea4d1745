import { Dialog } from "@base-ui/react/dialog";
import { t } from "~/core/texts/texts";
import type { Fields } from "~/platform/links";
import { openExternal } from "../outside/openExternal";
import styles from "./offerLink.module.css";
import { openPopup } from "./openPopup";

/** Offers a link to a page after the browser has blocked a new tab. `text` tells the player what the page is. */
export const offerLink = (name: string, url: string, text: string, fields?: Fields): void => {
  openPopup((close) => (
    <div className={`readable ${styles.card}`}>
      <Dialog.Title className={styles.title}>{name}</Dialog.Title>
      <p>{text}</p>
      <a
        className={`readable ${styles.link}`}
        href={url}
        target="_blank"
        rel="noopener noreferrer"
        onClick={(event) => {
          event.preventDefault();
          close();
          void openExternal(url, fields);
        }}
      >
        {t("Open {name}", { name })}
      </a>
    </div>
  ));
};
