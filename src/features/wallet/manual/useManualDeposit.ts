import { useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { isOffline } from "~/money/BankStatusDot";
import type { AccountOption } from "~/money/depositInfo";
import { useMoneyUnderWay } from "../useMoneyUnderWay";
import { usePromotion } from "../usePromotion";
import { accountDetailsQuery, manualFormQuery, ownPromotionsQuery } from "./depositRequests";

type Options = {
  method: number;
  /** The account that was tapped. */
  first: AccountOption;
  accounts: AccountOption[];
  /** He doesn't want an account that is offline. */
  onRefuse: () => void;
};

/**
 * What a deposit by hand needs to know before it can be filled in. Another account brings only its own details and
 * promotions; whatever is answered for one that is no longer chosen is dropped.
 */
export const useManualDeposit = ({ method, first, accounts, onRefuse }: Options) => {
  const [accountId, setAccountId] = useState<string | undefined>(first.id);
  const [opened, setOpened] = useState(false);
  const [takenOffline, setTakenOffline] = useState<string>();
  const promotion = usePromotion({ confirmed: true });
  const listed = accountId === first.id ? first : accounts.find(({ id }) => id === accountId);

  const held = useMoneyUnderWay();
  const form = useQuery({ ...manualFormQuery(method, first.id), enabled: !held });
  const details = useQuery(accountDetailsQuery(method, listed));
  const own = useQuery(ownPromotionsQuery(method, accountId));

  const isAsked = !!details.data && isOffline(details.data) && takenOffline !== accountId;
  const answer = useEffectEvent((ok: boolean) => {
    if (ok) setTakenOffline(accountId);
    else if (opened) setAccountId(undefined);
    else onRefuse();
  });
  useEffect(() => {
    if (!isAsked) return;
    let current = true;
    void showDialog({ kind: "confirm", message: "offlineBankError" }).then((ok) => current && answer(ok));
    return () => {
      current = false;
    };
  }, [isAsked]);

  const account = isAsked || !accountId ? undefined : details.data;
  // Without its own promotions an account takes those for everybody.
  if (!opened && form.data && account && !own.isPending) setOpened(true);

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
    promotion,
    offered: own.data?.length ? own.data : (form.data?.promotions ?? []),
    choose: (id: string) => {
      setAccountId(id);
      promotion.clear();
    },
  };
};

export type ManualDepositState = ReturnType<typeof useManualDeposit>;
