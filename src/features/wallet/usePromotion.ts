import { useRef, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { messageOf, RequestError, statusGone } from "~/core/api/errors";
import { removeSpaces, type ValidationError } from "~/core/fieldRules";
import { checkPromotion, type DepositPromotion } from "./depositPromotions";

type Choice = {
  /** How the player has chosen the promotion. `undefined` until a listed promotion is chosen or a code is applied. */
  source?: "list" | "code";
  /** Code of the chosen promotion, or the text in the code field. */
  code: string;
  /** The promotion that the deposit will use. */
  promotion?: DepositPromotion;
  checking: boolean;
};

const noPromotion: Choice = { code: "", checking: false };

/**
 * State of a deposit's promotion. A code has to be confirmed by the back office, and with `confirmListed` also a
 * promotion from the list.
 */
export const usePromotion = ({ confirmListed = false } = {}) => {
  const [choice, setChoice] = useState(noPromotion);
  const [showNotApplied, setShowNotApplied] = useState(false);
  const codeRef = useRef<HTMLInputElement>(null);
  const latestRequest = useRef(0);

  const replaceChoice = (next: Choice) => {
    setShowNotApplied(false);
    setChoice(next);
    latestRequest.current += 1;
    return latestRequest.current;
  };

  const requestPromotion = async (source: "list" | "code", code: string, listed?: DepositPromotion) => {
    const request = replaceChoice({ source, code, checking: true });
    try {
      const promotion = await checkPromotion(code);
      // Uses the notes from the list if the response has none.
      const notes = promotion.notes ?? listed?.notes;
      if (request === latestRequest.current)
        setChoice({ source, code, promotion: { ...promotion, notes }, checking: false });
    } catch (error) {
      if (request !== latestRequest.current) return;
      // Keeps an entered code, so that the player can correct it.
      setChoice({ ...noPromotion, code: source === "code" ? code : "" });
      if (error instanceof RequestError && error.status === statusGone) return;
      const message = messageOf(error);
      if (message) void showDialog({ kind: "warning", message });
    }
  };

  const isNotApplied = !choice.source && choice.code !== "";

  return {
    ...choice,
    /** The player has submitted the form without applying the code that they entered. */
    notApplied: showNotApplied && isNotApplied,
    enterCode: (code: string) => void replaceChoice({ ...noPromotion, code: removeSpaces(code) }),
    apply: () => choice.code && void requestPromotion("code", choice.code),
    choose: (promotion: DepositPromotion | undefined) => {
      if (!promotion) replaceChoice(noPromotion);
      else if (confirmListed) void requestPromotion("list", promotion.code, promotion);
      else replaceChoice({ source: "list", code: promotion.code, promotion, checking: false });
    },
    clear: () => void replaceChoice(noPromotion),
    /** Validates the promotion when the form is submitted. */
    field: {
      inputRef: codeRef,
      validate: async (): Promise<ValidationError | undefined> => {
        setShowNotApplied(isNotApplied);
        return isNotApplied ? "applyPromoFirst" : undefined;
      },
    },
  };
};

export type PromotionState = ReturnType<typeof usePromotion>;
