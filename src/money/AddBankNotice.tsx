import { MdAdd } from "react-icons/md";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import { openAddAccount } from "./AddAccountDialog";
import styles from "./AddBankNotice.module.css";

/** Stands in place of the player's accounts, and leads to the first. */
export const AddBankNotice = () => (
  <Button className={`readable ${styles.notice}`} onClick={() => openAddAccount()}>
    <MdAdd aria-hidden="true" /> <span>{t("addYourBankData")}</span>
  </Button>
);
