import { useSending } from "~/controls/useSending";
import { playerStore } from "~/core/session";

export type MoneyRequest =
  "transfer" | "deposit" | "gateway" | "withdrawal" | "account" | "bonus" | "referral";

/** What is under way belongs to the player, not to the form that sent it: whoever opens that anew sees it run. */
const useUnderWay = playerStore<Partial<Record<MoneyRequest, object>>>({});

/**
 * As `useSending`, for money: of each kind one request at a time, also when the form is left meanwhile and opened
 * again. `work` ends when what it may have changed (the balance, say) is known again.
 */
export const useMoneySending = (kind: MoneyRequest) => {
  const busy = useUnderWay((s) => !!s[kind]);
  const [, sendHere] = useSending();
  const send = async (work: () => Promise<unknown>) => {
    if (useUnderWay.getState()[kind]) return;
    const mark = {};
    useUnderWay.setState({ [kind]: mark });
    try {
      await sendHere(work);
    } finally {
      // By now it may be the next player's.
      if (useUnderWay.getState()[kind] === mark) useUnderWay.setState({ [kind]: undefined });
    }
  };
  return [busy, send] as const;
};
