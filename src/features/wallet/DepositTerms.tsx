import type { ComponentProps } from "react";
import { TermsBox } from "~/controls/fields/TermsBox";
import styles from "./DepositTerms.module.css";

/** Terms that the player has to accept before a deposit. */
export const DepositTerms = (terms: ComponentProps<typeof TermsBox>) => (
  <TermsBox {...terms} className={`readable ${styles.terms}`} />
);
