import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { moveDrafts, setDraft, useDraftBackup } from "~/controls/fields/drafts";
import { useIsMoneyPending } from "~/controls/useSiteMutation";
import type { DepositChannel } from "~/money/siteAccount";
import { usePromotion } from "../usePromotion";
import { depositChannels } from "./depositChannels";
import { fetchDepositToken, manualFormQuery, ownPromotionsQuery } from "./depositRequests";
import { useSiteAccount } from "./useSiteAccount";

type Options = {
  channel: DepositChannel;
  initialAccountId: string;
  /**
   * Called if, before the form has opened, the account is closed, or is offline and the player doesn't want to use it.
   * Later, the account is only deselected.
   */
  onUnavailable: () => void;
};

const draftKeyOf = (accountId: string | undefined) => `deposit ${accountId} `;

/**
 * State of a manual deposit. If the player chooses another account, only its details and promotions are loaded, not the
 * whole form. Late responses for the previous account are ignored.
 */
export const useManualDeposit = ({ channel, initialAccountId, onUnavailable }: Options) => {
  const { method } = depositChannels[channel];
  const [accountId, setAccountId] = useState<string | undefined>(initialAccountId);
  const [opened, setOpened] = useState(false);
  const promotion = usePromotion({ confirmListed: true });
  const moneyPending = useIsMoneyPending();
  useDraftBackup("deposit ", moneyPending);

  const form = useQuery({ ...manualFormQuery(method, initialAccountId), enabled: !moneyPending });
  const changeAccount = (id: string | undefined) => {
    moveDrafts(draftKeyOf(accountId), draftKeyOf(id));
    setDraft(`${draftKeyOf(id)}read`, undefined);
    setAccountId(id);
  };
  const { account, details } = useSiteAccount(channel, accountId, {
    draftKey: draftKeyOf(accountId),
    onUnavailable: () => (opened ? changeAccount(undefined) : onUnavailable()),
  });
  const ownPromotions = useQuery(ownPromotionsQuery(method, accountId));

  if (!opened && form.data && account) setOpened(true);

  const retry = () => {
    for (const query of [form, details]) if (query.isError) void query.refetch();
  };

  return {
    /** The form can't load yet, because another deposit or withdrawal is pending. */
    paymentPending: moneyPending && !form.data,
    opened,
    error: form.error ?? details.error,
    busy: form.isFetching || details.isFetching,
    retry,
    form,
    fetchToken: () => fetchDepositToken(method, accountId ?? initialAccountId),
    details,
    accountId,
    account,
    /** Key prefix of the drafts. */
    draftKey: draftKeyOf(accountId),
    promotion,
    promotionsLoading: ownPromotions.isLoading,
    promotions: ownPromotions.data?.length ? ownPromotions.data : (form.data?.promotions ?? []),
    chooseAccount: (id: string) => {
      // `Select` also reports a change if the player chooses the current account again.
      if (id === accountId) return;
      changeAccount(id);
      promotion.clear();
    },
  };
};

export type ManualDepositState = ReturnType<typeof useManualDeposit>;
