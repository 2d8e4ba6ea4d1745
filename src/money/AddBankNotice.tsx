import { MdAdd } from "react-icons/md";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import { openAddAccount } from "./AddAccountDialog";
import styles from "./AddBankNotice.module.css";

/** Stands where the player's accounts would be, and leads to the form for his first. */
export const AddBankNotice = () => (
  <Button className={`readable ${styles.notice}`} onClick={() => openAddAccount()}>
    <MdAdd aria-hidden="true" /> <span>{t("addYourBankData")}</span>
  </Button>
);
