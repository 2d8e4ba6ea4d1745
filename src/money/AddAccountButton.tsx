import { MdAdd } from "react-icons/md";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import styles from "./AddAccountButton.module.css";
import { openAddAccount } from "./AddAccountDialog";

/** Shown if the player has no account. A tap opens the dialog for adding one. */
export const AddAccountButton = () => (
  <Button className={`readable ${styles.button}`} onClick={() => openAddAccount()}>
    <MdAdd aria-hidden="true" /> <span>{t("addYourBankData")}</span>
  </Button>
);
