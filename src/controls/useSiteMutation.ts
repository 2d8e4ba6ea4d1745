import { createPlayerStore, onSessionEnd } from "~/core/session";
import { useSending } from "./useSending";

/** What the client changes at the site. */
export type MutationKind =
  | "transfer"
  | "deposit"
  | "gateway"
  | "withdrawal"
  | "account"
  | "bonus"
  | "referral"
  | "registration"
  | "recovery"
  | "newPassword"
  | "pokerPassword"
  | "demand"
  | "pin"
  | "twoFactor"
  | "messages"
  | "complaint";

const money: MutationKind[] = ["transfer", "deposit", "gateway", "withdrawal"];
let cutShort = new Set<object>();

/** Whether money was being sent when the last session ended, and still is: no player will hear what came of it. */
export const hasOrphanedMoneyRequest = async () => {
  // What was answered just now, or has itself ended the session, is over a moment later.
  await new Promise((resolve) => setTimeout(resolve));
  return cutShort.size > 0;
};

// Registered before the store, which is emptied at the end of a session: later there would be nothing left to copy.
onSessionEnd(() => {
  cutShort = new Set(money.flatMap((kind) => useChanges.getState()[kind] ?? []));
});

/** What is under way belongs to the player, not to the form that sent it: whoever opens that anew sees it run. */
const useChanges = createPlayerStore<Partial<Record<MutationKind, object>>>({});

/**
 * Whether one of these is being sent. Until it is answered nobody asks for what would spoil it: the site's next token
 * or captcha ends the one before.
 */
export const useIsPending = (...kinds: MutationKind[]): boolean =>
  useChanges((s) => kinds.some((kind) => s[kind] !== undefined));

export const isAnyMutationPending = () => Object.values(useChanges.getState()).some(Boolean);

/**
 * Like `useSending`, for what changes something at the site: of each kind one request at a time, also when the form is
 * left meanwhile and opened again.
 */
export const useSiteMutation = (kind: MutationKind) => {
  const busy = useIsPending(kind);
  const [, sendHere] = useSending();
  const send = async (work: () => Promise<unknown>) => {
    if (useChanges.getState()[kind]) return;
    const mark = {};
    useChanges.setState({ [kind]: mark });
    try {
      await sendHere(work);
    } finally {
      cutShort.delete(mark);
      // By now the next player may have sent the same kind: that mark stays.
      if (useChanges.getState()[kind] === mark) useChanges.setState({ [kind]: undefined });
    }
  };
  return [busy, send] as const;
};
