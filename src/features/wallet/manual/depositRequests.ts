import { queryOptions, skipToken } from "@tanstack/react-query";
import { requestPostQuery } from "~/core/api/client";
import { RequestError } from "~/core/api/errors";
import { fetchData, fetchDataByPost, readResponse } from "~/core/api/fetchData";
import { withQuery } from "~/core/api/paths";
import { staleAfterMinute } from "~/core/api/queryClient";
import { flag, idOf, integer, listOf, object, type Raw, text } from "~/core/records/read";
import { isLoggedIn } from "~/core/session";
import { waitAtMost } from "~/core/waitAtMost";
import { depositInfoQuery } from "~/money/depositInfo";
import { type AccountOption, type DepositChannel, readAccount, unmaskNumber } from "~/money/siteAccount";
import { type PromotionOffer, readPromotion, readPromotionOffer } from "../depositPromotions";
import { fetchFormToken } from "../fetchFormToken";
import { depositChannels } from "./depositChannels";

/** An account that the player can pay from. */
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

/** Reads the current details of an account. Returns `null` if the response has none. */
export const readAccountDetails = (body: unknown, listed: AccountOption): AccountOption | null => {
  const data = object(object(body)?.data);
  const details = object(data?.detailsArray);
  const setting = object(details?.setting);
  if (!data || !details || !setting) return null;
  const isWallet = text(data.type) === "7";
  const account = readAccount(setting);
  const number = unmaskNumber(account.number, listed.number);
  return {
    ...account,
    number,
    id: idOf(setting) ?? listed.id,
    name: text(isWallet ? details.provider_name : details.bank_name) ?? listed.name,
    // Keeps the listed QR code only if the number is the same. Otherwise, the QR code would lead to the old account.
    qrImage: account.qrImage ?? (number === listed.number ? listed.qrImage : undefined),
    logo: listed.logo,
  };
};

/** Refetches each time a form opens, because promotions and accounts change. */
const refetchOnOpen = { staleTime: Number.POSITIVE_INFINITY, gcTime: 0 };

const buildFormPath = (method: number, provider: string) =>
  withQuery("account/load_deposit_form", { isgateway: 0, method, provider });

export const manualFormQuery = (method: number, accountId: string) =>
  queryOptions({
    ...refetchOnOpen,
    queryKey: ["account/load_deposit_form", "manual", method, accountId],
    queryFn: () => fetchData(buildFormPath(method, accountId), readManualOffer),
  });

export const fetchDepositToken = async (method: number, accountId: string) =>
  (await fetchFormToken(buildFormPath(method, accountId), "deposit_token")) ?? "";

/** Excludes queries from the refetch at the end of a session, because only logged-in players may send them. */
const whileLoggedIn = { enabled: isLoggedIn };

/** Loads the current details of a site account. The data is `null` if the account is closed. */
export const accountDetailsQuery = (channel: DepositChannel, accountId: string | undefined) =>
  queryOptions({
    ...staleAfterMinute,
    ...whileLoggedIn,
    queryKey: ["bank_details", channel, accountId],
    // Retries once if there was no response. After standby, the phone's connection may be lost, and iPhones don't
    // repeat a POST request automatically.
    retry: (count, error) => count === 0 && !(error instanceof RequestError),
    queryFn: accountId
      ? async ({ client }) => {
          const fields = { select_name: accountId, type: String(depositChannels[channel].method) };
          const findListedAccount = (info = client.getQueryData(depositInfoQuery.queryKey)) =>
            info?.accounts[channel].find(({ id }) => id === accountId);
          const listRequest = client.fetchQuery(depositInfoQuery);
          const [response] = await Promise.all([
            requestPostQuery("bank_details", { form: fields }),
            waitAtMost(5_000, listRequest),
          ]);
          const listed = findListedAccount();
          const details = listed && readResponse(response, (body) => readAccountDetails(body, listed));
          if (!details)
            return findListedAccount(await client.fetchQuery({ ...depositInfoQuery, staleTime: 0 })) ?? null;
          // Refetches the details if the deposit list arrives later and shows that the account has changed or is
          // closed.
          const refetchIfChanged = () => {
            if (findListedAccount() !== listed) void client.invalidateQueries({ queryKey: ["bank_details"] });
          };
          listRequest.then(refetchIfChanged, () => {});
          return details;
        }
      : skipToken,
  });

/** Some accounts have their own promotions, which replace the general ones. */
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
