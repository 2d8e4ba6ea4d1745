import { queryOptions, skipToken } from "@tanstack/react-query";
import { requestPostQuery } from "~/core/api/client";
import { RequestError } from "~/core/api/errors";
import { fetchData, fetchDataByPost, readReply } from "~/core/api/fetchData";
import { withQuery } from "~/core/api/paths";
import { staleAfterMinute } from "~/core/api/queryClient";
import { flag, idOf, integer, listOf, object, type Raw, text } from "~/core/records/read";
import { isLoggedIn } from "~/core/session";
import { waitAtMost } from "~/core/waitAtMost";
import { depositInfoQuery } from "~/money/depositInfo";
import { type AccountOption, type DepositChannel, readAccount, unmaskedNumber } from "~/money/siteAccount";
import { type PromotionOffer, readPromotion, readPromotionOffer } from "../depositPromotions";
import { formToken } from "../formToken";
import { depositChannels } from "./depositChannels";

/** One of the player's own accounts, which he pays from. */
type SenderAccount = { id: string; name: string; number?: string };

export type ManualOffer = PromotionOffer & {
  senders: SenderAccount[];
  mayAddAccount: boolean;
};

const readSender = (raw: Raw): SenderAccount | undefined => {
  const accountId = idOf(raw);
  return accountId && integer(raw.method)
    ? { id: accountId, name: text(raw.provider_name) ?? "", number: text(raw.acc_no) }
    : undefined;
};

export const readManualOffer = (value: unknown): ManualOffer | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const mayAdd = flag(data.user_bank_add_status, false) || flag(data.user_ewallet_add_status, false);
  return {
    senders: listOf(data.userBanks, readSender),
    mayAddAccount: flag(data.is_allow_add_fundacc, false) && mayAdd,
    ...readPromotionOffer(data),
  };
};

/** An account as the site keeps it at this moment. Null: the reply has no details. */
export const readAccountDetails = (body: unknown, listed: AccountOption): AccountOption | null => {
  const data = object(object(body)?.data);
  const details = object(data?.detailsArray);
  const setting = object(details?.setting);
  if (!data || !details || !setting) return null;
  const isWallet = text(data.type) === "7";
  const account = readAccount(setting);
  const number = unmaskedNumber(account.number, listed.number);
  return {
    ...account,
    number,
    id: idOf(setting) ?? listed.id,
    name: text(isWallet ? details.provider_name : details.bank_name) ?? listed.name,
    // The QR picture of a former number still leads to that one.
    qrImage: account.qrImage ?? (number === listed.number ? listed.qrImage : undefined),
    logo: listed.logo,
  };
};

/** Each opening asks anew: promotions and accounts change. */
const refetchOnOpen = { staleTime: Number.POSITIVE_INFINITY, gcTime: 0 };

const formPath = (method: number, provider: string) =>
  withQuery("account/load_deposit_form", { isgateway: 0, method, provider });

export const manualFormQuery = (method: number, accountId: string) =>
  queryOptions({
    ...refetchOnOpen,
    queryKey: ["account/load_deposit_form", "manual", method, accountId],
    queryFn: () => fetchData(formPath(method, accountId), readManualOffer),
  });

export const depositToken = async (method: number, accountId: string) =>
  (await formToken(formPath(method, accountId), "deposit_token")) ?? "";

/** The end of a session asks anew for all that is on show. Not for this: the site tells it to players only. */
const whileLoggedIn = { enabled: isLoggedIn };

/** Null: the account is closed. */
export const accountDetailsQuery = (channel: DepositChannel, accountId: string | undefined) =>
  queryOptions({
    ...staleAfterMinute,
    ...whileLoggedIn,
    queryKey: ["bank_details", channel, accountId],
    // A phone that has slept finds its line dead, and no browser sends a POST again by itself.
    retry: (count, error) => count === 0 && !(error instanceof RequestError),
    queryFn: accountId
      ? async ({ client }) => {
          const fields = { select_name: accountId, type: String(depositChannels[channel].method) };
          const find = (info = client.getQueryData(depositInfoQuery.queryKey)) =>
            info?.accounts[channel].find(({ id }) => id === accountId);
          const asked = client.fetchQuery(depositInfoQuery);
          const [reply] = await Promise.all([
            requestPostQuery("bank_details", { form: fields }),
            waitAtMost(5_000, asked),
          ]);
          const listed = find();
          const details = listed && readReply(reply, (body) => readAccountDetails(body, listed));
          if (!details) return find(await client.fetchQuery({ ...depositInfoQuery, staleTime: 0 })) ?? null;
          // A late list may still tell that the account has changed, or is closed.
          const compare = () => {
            if (find() !== listed) void client.invalidateQueries({ queryKey: ["bank_details"] });
          };
          asked.then(compare, () => {});
          return details;
        }
      : skipToken,
  });

/** Some accounts have promotions of their own, which go before those for everybody. */
export const ownPromotionsQuery = (method: number, accountId: string | undefined) =>
  queryOptions({
    ...refetchOnOpen,
    ...whileLoggedIn,
    queryKey: ["deposit-promo-details", method, accountId],
    queryFn: accountId
      ? () =>
          fetchDataByPost("deposit-promo-details", { bank_id: accountId, method: String(method) }, (data) =>
            listOf(object(data)?.promotions, readPromotion),
          )
      : skipToken,
  });
