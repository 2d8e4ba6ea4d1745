import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { moveDrafts, setDraft, useDraftBackup } from "~/controls/fields/drafts";
import type { DepositChannel } from "~/money/siteAccount";
import { useIsMoneyPending } from "../useIsMoneyPending";
import { usePromotion } from "../usePromotion";
import { depositChannels } from "./depositChannels";
import { depositToken, manualFormQuery, ownPromotionsQuery } from "./depositRequests";
import { useSiteAccount } from "./useSiteAccount";

type Options = {
  channel: DepositChannel;
  first: string;
  /** Called when the account is closed, or when the player doesn't want one that is offline. */
  onRefuse: () => void;
};

const draftOf = (accountId: string | undefined) => `deposit ${accountId} `;

/**
 * What a deposit by hand needs to know before it can be filled in. Another account brings only its own details and
 * promotions; whatever is answered for one that is no longer chosen is dropped.
 */
export const useManualDeposit = ({ channel, first, onRefuse }: Options) => {
  const { method } = depositChannels[channel];
  const [accountId, setAccountId] = useState<string | undefined>(first);
  const [opened, setOpened] = useState(false);
  const promotion = usePromotion({ confirmed: true });
  const held = useIsMoneyPending();
  useDraftBackup("deposit ", held);

  const form = useQuery({ ...manualFormQuery(method, first), enabled: !held });
  const choose = (id: string | undefined) => {
    moveDrafts(draftOf(accountId), draftOf(id));
    setDraft(`${draftOf(id)}read`, undefined);
    setAccountId(id);
  };
  const { account, details } = useSiteAccount(channel, accountId, {
    draftKey: draftOf(accountId),
    onRefuse: () => (opened ? choose(undefined) : onRefuse()),
  });
  const own = useQuery(ownPromotionsQuery(method, accountId));

  if (!opened && form.data && account) setOpened(true);

  const retry = () => {
    for (const query of [form, details]) if (query.isError) void query.refetch();
  };

  return {
    /** True while the form has to wait for the answer to money that is under way. */
    held: held && !form.data,
    opened,
    error: form.error ?? details.error,
    busy: form.isFetching || details.isFetching,
    retry,
    form,
    newToken: () => depositToken(method, accountId ?? first),
    details,
    accountId,
    account,
    /** What the player enters is kept under names that begin so. */
    draft: draftOf(accountId),
    promotion,
    offerAwaited: own.isLoading,
    offered: own.data?.length ? own.data : (form.data?.promotions ?? []),
    choose: (id: string) => {
      // A list also tells when the account that is chosen already is tapped again: nothing changes then.
      if (id === accountId) return;
      choose(id);
      promotion.clear();
    },
  };
};

export type ManualDepositState = ReturnType<typeof useManualDeposit>;
