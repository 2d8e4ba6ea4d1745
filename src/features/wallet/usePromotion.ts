import { useRef, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { messageOf, RequestError, statusGone } from "~/core/api/errors";
import { type Fault, withoutBlanks } from "~/core/fieldRules";
import { askPromotion, type DepositPromotion } from "./depositPromotions";

type Choice = {
  /** Out of the list, or by its code: never both. */
  by?: "list" | "code";
  /** What was chosen or typed. */
  code: string;
  /** What the deposit takes part in. */
  promotion?: DepositPromotion;
  asking: boolean;
};

const none: Choice = { code: "", asking: false };

/**
 * The one promotion of a deposit, or none. A code counts once the site has agreed to it, with `confirmed` also what
 * was chosen out of the list.
 */
export const usePromotion = ({ confirmed = false } = {}) => {
  const [choice, setChoice] = useState(none);
  const [forgotten, setForgotten] = useState(false);
  const codeRef = useRef<HTMLInputElement>(null);
  const last = useRef(0);

  const take = (next: Choice) => {
    setForgotten(false);
    setChoice(next);
    last.current += 1;
    return last.current;
  };

  const ask = async (by: "list" | "code", code: string, listed?: DepositPromotion) => {
    const asked = take({ by, code, asking: true });
    try {
      const promotion = await askPromotion(code);
      // The notes on a promotion may stand in the list only.
      const notes = promotion.notes ?? listed?.notes;
      if (asked === last.current) setChoice({ by, code, promotion: { ...promotion, notes }, asking: false });
    } catch (error) {
      if (asked !== last.current) return;
      // A mistyped code can be mended.
      setChoice({ ...none, code: by === "code" ? code : "" });
      if (error instanceof RequestError && error.status === statusGone) return;
      const message = messageOf(error);
      if (message) void showDialog({ kind: "warning", message });
    }
  };

  const isUnused = !choice.by && choice.code !== "";

  return {
    ...choice,
    /** A code was typed, but never applied: the player would miss what it gives. */
    forgotten: forgotten && isUnused,
    type: (code: string) => void take({ ...none, code: withoutBlanks(code) }),
    apply: () => choice.code && void ask("code", choice.code),
    choose: (promotion: DepositPromotion | undefined) => {
      if (!promotion) take(none);
      else if (confirmed) void ask("list", promotion.code, promotion);
      else take({ by: "list", code: promotion.code, promotion, asking: false });
    },
    clear: () => void take(none),
    /** For the checks before a form is sent. */
    field: {
      inputRef: codeRef,
      findFault: async (): Promise<Fault | undefined> => {
        setForgotten(isUnused);
        return isUnused ? "applyPromoFirst" : undefined;
      },
    },
  };
};

export type PromotionState = ReturnType<typeof usePromotion>;
