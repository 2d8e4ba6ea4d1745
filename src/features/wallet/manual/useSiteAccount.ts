import { useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { useDraftState } from "~/controls/fields/useField";
import { isOffline } from "~/money/BankStatusDot";
import type { DepositChannel } from "~/money/siteAccount";
import { accountDetailsQuery } from "./depositRequests";

type Options = {
  /** The number that the player has read is kept under a name that begins so. */
  draftKey: string;
  /** Called when the account is closed, or when the player doesn't want one that is offline. */
  onRefuse: () => void;
};

/**
 * The account of the site that money is to go to; none while nobody knows whether it can be paid to. The player hears why,
 * and when it is no longer the one that he has read.
 */
export const useSiteAccount = (
  channel: DepositChannel,
  accountId: string | undefined,
  { draftKey, onRefuse }: Options,
) => {
  const details = useQuery(accountDetailsQuery(channel, accountId));
  const [takenOffline, setTakenOffline] = useState<string>();
  // An account that can't be asked for anew may have changed: then there is none.
  const found = details.isError ? undefined : details.data;
  const offline = found && isOffline(found) && takenOffline !== accountId;
  const trouble = found === null ? "accountClosed" : offline ? "offlineBankError" : undefined;
  const account = trouble ? undefined : (found ?? undefined);

  const answer = useEffectEvent((ok: boolean) => {
    if (ok && offline) setTakenOffline(accountId);
    else onRefuse();
  });
  useEffect(() => {
    if (!trouble) return;
    let current = true;
    const kind = trouble === "accountClosed" ? "warning" : "confirm";
    void showDialog({ kind, message: trouble }).then((ok) => current && answer(ok));
    return () => {
      current = false;
    };
  }, [trouble]);

  const [read, setRead] = useDraftState<string | undefined>(undefined, `${draftKey}read`);
  const target = account?.number ?? account?.qrImage;
  const compare = useEffectEvent((shown: string) => {
    if (read && read !== shown) void showDialog({ kind: "warning", message: "accountChanged" });
    setRead(shown);
  });
  useEffect(() => {
    if (target) compare(target);
  }, [target]);

  return { account, details };
};
