import { MdAdd } from "react-icons/md";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import { openAddAccount } from "./AddAccountDialog";
import styles from "./AddBankNotice.module.css";

/** Shown if the player has no account. A tap opens the dialog for adding one. */
export const AddBankNotice = () => (
  <Button className={`readable ${styles.notice}`} onClick={() => openAddAccount()}>
    <MdAdd aria-hidden="true" /> <span>{t("addYourBankData")}</span>
  </Button>
);
