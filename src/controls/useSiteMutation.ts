import { createPlayerStore, onSessionEnd } from "~/core/session";
import { useSingleTask } from "./useSingleTask";

type MutationRules = {
  /** If the session ends during the request, the player is told to check their money. */
  movesMoney: boolean;
  /**
   * Deposit and withdrawal forms don't load during the request. Each form that loads creates a new token, and some sites
   * only accept the latest token.
   */
  blocksMoneyForms: boolean;
};

const mutations = {
  transfer: { movesMoney: true, blocksMoneyForms: false },
  deposit: { movesMoney: true, blocksMoneyForms: true },
  gateway: { movesMoney: true, blocksMoneyForms: true },
  withdrawal: { movesMoney: true, blocksMoneyForms: true },
  account: { movesMoney: false, blocksMoneyForms: false },
  bonus: { movesMoney: false, blocksMoneyForms: false },
  referral: { movesMoney: false, blocksMoneyForms: false },
  registration: { movesMoney: false, blocksMoneyForms: false },
  recovery: { movesMoney: false, blocksMoneyForms: false },
  newPassword: { movesMoney: false, blocksMoneyForms: false },
  pokerPassword: { movesMoney: false, blocksMoneyForms: false },
  requiredStep: { movesMoney: false, blocksMoneyForms: false },
  pin: { movesMoney: false, blocksMoneyForms: false },
  twoFactor: { movesMoney: false, blocksMoneyForms: false },
  messages: { movesMoney: false, blocksMoneyForms: false },
  complaint: { movesMoney: false, blocksMoneyForms: false },
} satisfies Record<string, MutationRules>;

export type MutationKind = keyof typeof mutations;

const findKinds = (rule: keyof MutationRules) =>
  (Object.keys(mutations) as MutationKind[]).filter((kind) => mutations[kind][rule]);

let orphanedRequests = new Set<object>();

/** Whether a money request of the last session is still pending. No player will see the outcome of this request. */
export const hasOrphanedMoneyRequest = async () => {
  // Waits briefly, so that a request that already has its response can finish. This response may have ended the
  // session.
  await new Promise((resolve) => setTimeout(resolve));
  return orphanedRequests.size > 0;
};

// Registered before the store is created, so that the requests are copied before the end of the session clears the
// store.
onSessionEnd(() => {
  orphanedRequests = new Set(
    findKinds("movesMoney").flatMap((kind) => usePendingMutations.getState()[kind] ?? []),
  );
});

/** Pending requests belong to the player, not to the form, so a form that is opened again is still busy. */
const usePendingMutations = createPlayerStore<Partial<Record<MutationKind, object>>>({});

/**
 * Whether a request of one of these kinds is pending. Don't request a new token or captcha before the request has
 * finished, because that would invalidate the token or captcha of the pending request.
 */
export const useIsPending = (...kinds: MutationKind[]): boolean =>
  usePendingMutations((s) => kinds.some((kind) => s[kind] !== undefined));

/** Whether a deposit or withdrawal is being sent. No deposit or withdrawal form may load in the meantime. */
export const useIsMoneyPending = () => useIsPending(...findKinds("blocksMoneyForms"));

export const isAnyMutationPending = () => Object.values(usePendingMutations.getState()).some(Boolean);

/**
 * Like `useSingleTask`, for write requests. Sends one request of each kind at a time, even if the form is closed and
 * opened again.
 */
export const useSiteMutation = (kind: MutationKind) => {
  const busy = useIsPending(kind);
  const [, sendFromForm] = useSingleTask();
  const send = async (work: () => Promise<unknown>) => {
    if (usePendingMutations.getState()[kind]) return;
    const request = {};
    usePendingMutations.setState({ [kind]: request });
    try {
      await sendFromForm(work);
    } finally {
      orphanedRequests.delete(request);
      // The next player may have sent a request of the same kind, which is still pending.
      if (usePendingMutations.getState()[kind] === request)
        usePendingMutations.setState({ [kind]: undefined });
    }
  };
  return [busy, send] as const;
};
