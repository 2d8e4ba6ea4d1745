import { useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { isOffline } from "~/money/BankStatusDot";
import type { DepositChannel } from "~/money/depositInfo";
import { useMoneyUnderWay } from "../useMoneyUnderWay";
import { usePromotion } from "../usePromotion";
import { depositChannels } from "./depositChannels";
import { draftFor } from "./depositDraft";
import { accountDetailsQuery, manualFormQuery, ownPromotionsQuery } from "./depositRequests";

type Options = {
  channel: DepositChannel;
  first: string;
  /** It is closed, or he doesn't want one that is offline. */
  onRefuse: () => void;
};

/**
 * What a deposit by hand needs to know before it can be filled in. Another account brings only its own details and
 * promotions; whatever is answered for one that is no longer chosen is dropped.
 */
export const useManualDeposit = ({ channel, first, onRefuse }: Options) => {
  const { method } = depositChannels[channel];
  const [accountId, setAccountId] = useState<string | undefined>(first);
  const [opened, setOpened] = useState(false);
  const [takenOffline, setTakenOffline] = useState<string>();
  const promotion = usePromotion({ confirmed: true });

  const held = useMoneyUnderWay();
  const form = useQuery({ ...manualFormQuery(method, first), enabled: !held });
  const details = useQuery(accountDetailsQuery(channel, accountId));
  const own = useQuery(ownPromotionsQuery(method, accountId));

  // What can't be asked anew may have changed.
  const known = details.isError ? undefined : details.data;
  const offline = known && isOffline(known) && takenOffline !== accountId;
  const trouble = known === null ? "accountClosed" : offline ? "offlineBankError" : undefined;
  const account = trouble ? undefined : (known ?? undefined);

  const answer = useEffectEvent((ok: boolean) => {
    if (ok && offline) setTakenOffline(accountId);
    else if (opened) setAccountId(undefined);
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

  /** Where the player has been told to pay, perhaps before his phone threw the page away. */
  const [toldBefore] = useState(() => draftFor(first).target);
  const told = useRef(toldBefore);
  const target = account?.number ?? account?.qrImage;
  useEffect(() => {
    if (!target) return;
    if (told.current && told.current !== target)
      void showDialog({ kind: "warning", message: "accountChanged" });
    told.current = target;
  }, [target]);

  if (!opened && form.data && account) setOpened(true);

  const retry = () => {
    for (const query of [form, details]) if (query.isError) void query.refetch();
  };

  return {
    /** The form is asked for once what is under way has been answered. */
    held: held && !form.data,
    opened,
    error: form.error ?? details.error,
    busy: form.isFetching || details.isFetching,
    retry,
    form,
    details,
    accountId,
    account,
    target,
    promotion,
    offerAwaited: own.isLoading,
    offered: own.data?.length ? own.data : (form.data?.promotions ?? []),
    choose: (id: string) => {
      told.current = undefined;
      setAccountId(id);
      promotion.clear();
    },
  };
};

export type ManualDepositState = ReturnType<typeof useManualDeposit>;
