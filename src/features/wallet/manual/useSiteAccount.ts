import { useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useDraftState } from "~/controls/fields/useField";
import { isOffline } from "~/money/BankStatusDot";
import type { DepositChannel } from "~/money/siteAccount";
import { accountDetailsQuery } from "./depositRequests";

type Options = {
  /** Key prefix of the draft that stores which account number the player has seen. */
  draftKey: string;
  /** Called if the account is closed, or if it is offline and the player doesn't want to use it. */
  onUnavailable: () => void;
};

/**
 * Loads the site's account that the player will pay to. `account` is `undefined` if it isn't usable or hasn't loaded.
 * Dialogs report that the account is closed or offline, or that it has changed since the player last saw it.
 */
export const useSiteAccount = (
  channel: DepositChannel,
  accountId: string | undefined,
  { draftKey, onUnavailable }: Options,
) => {
  const details = useQuery(accountDetailsQuery(channel, accountId));
  const [acceptedOfflineId, setAcceptedOfflineId] = useState<string>();
  // If a refetch fails, the account may have changed, so it isn't used.
  const found = details.isError ? undefined : details.data;
  const offline = found && isOffline(found) && acceptedOfflineId !== accountId;
  const problem = found === null ? "accountClosed" : offline ? "offlineBankError" : undefined;
  const account = problem ? undefined : (found ?? undefined);

  const handleResult = useEffectEvent((ok: boolean) => {
    if (ok && offline) setAcceptedOfflineId(accountId);
    else onUnavailable();
  });
  useEffect(() => {
    if (!problem) return;
    let current = true;
    const kind = problem === "accountClosed" ? "warning" : "confirm";
    void showDialog({ kind, message: problem }).then((ok) => current && handleResult(ok));
    return () => {
      current = false;
    };
  }, [problem]);

  const [lastSeen, setLastSeen] = useDraftState<string | undefined>(undefined, `${draftKey}read`);
  const paymentTarget = account?.number ?? account?.qrImage;
  const warnIfChanged = useEffectEvent((shown: string) => {
    if (lastSeen && lastSeen !== shown) void showDialog({ kind: "warning", message: "accountChanged" });
    setLastSeen(shown);
  });
  useEffect(() => {
    if (paymentTarget) warnIfChanged(paymentTarget);
  }, [paymentTarget]);

  return { account, details };
};
