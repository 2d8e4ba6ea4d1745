import type { ComponentProps } from "react";
import { TermsBox } from "~/controls/fields/TermsBox";
import styles from "./DepositTerms.module.css";

/** What a player has to accept before his money moves. */
export const DepositTerms = (terms: ComponentProps<typeof TermsBox>) => (
  <TermsBox {...terms} className={`readable ${styles.terms}`} />
);
