import { MdAttachFile } from "react-icons/md";
import { openPopup } from "~/controls/dialogs/openPopup";
import { ImagePopup } from "~/controls/dialogs/popups";
import { openExternal } from "~/controls/outside/openExternal";
import { staticFile } from "~/core/staticFiles";
import styles from "./Attachments.module.css";

const isPicture = (name: string) => /\.(jpe?g|png)$/i.test(name);

const openAttachment = (name: string) => {
  const url = staticFile("/mail_attachments/", name);
  if (isPicture(name)) openPopup(() => <ImagePopup url={url} name={name} />);
  else void openExternal(url);
};

type Props = { names: string[]; className?: string; onlyPictures?: boolean };

/** Files attached to a message. A tap opens the file. With `onlyPictures`, only images can be opened. */
export function Attachments({ names, className = "", onlyPictures = false }: Props) {
  return names.map((name) => {
    const content = (
      <>
        <MdAttachFile className={styles.icon} aria-hidden="true" />
        <span className="one-line">{name}</span>
      </>
    );
    const classes = `readable ${styles.file} ${className}`;
    return onlyPictures && !isPicture(name) ? (
      <p key={name} className={classes}>
        {content}
      </p>
    ) : (
      <button key={name} type="button" className={classes} onClick={() => openAttachment(name)}>
        {content}
      </button>
    );
  });
}
