import { queryOptions } from "@tanstack/react-query";
import { requestGetParsed, requestMultipart } from "~/core/api/client";
import { readResponse } from "~/core/api/fetchData";
import { accountMethods } from "~/core/records/accountProvider";
import { object } from "~/core/records/read";
import { readRegisterOptions } from "~/core/records/registerOptions";
import type { NewAccount } from "~/money/newAccount";
import { retryAsGuest, runOneAtATime } from "~/player/retryAsGuest";

/** Requested each time the form opens, because every response contains a token for one registration. */
export const registerOptionsQuery = queryOptions({
  queryKey: ["register"],
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: 0,
  // No retries, because a login may have aborted this request. If that login is still waiting for its PIN,
  // `retryAsGuest` would end its session.
  retry: false,
  queryFn: async () =>
    readResponse(await runOneAtATime(() => retryAsGuest(() => requestGetParsed("register"))), (body) =>
      readRegisterOptions(object(body)?.data),
    ),
});

export type NewPlayer = {
  userName: string;
  password: string;
  email: string;
  mobile: string;
  referralCode: string;
  captcha: string;
  token: string | undefined;
  /** Bank account or e-wallet, if the site requires one. */
  account?: NewAccount;
};

/** Fields that aren't renamed here are sent under their own names, so that new fields can't be forgotten. */
export const submitRegistration = ({
  userName,
  mobile,
  referralCode,
  token = "",
  email,
  account,
  ...others
}: NewPlayer) =>
  requestMultipart("submitregister", {
    ...others,
    password_confirm: others.password,
    user_name: userName,
    mobile_no: mobile,
    ref_code: referralCode,
    register_token: token,
    ...(email && { email }),
    ...(account && {
      acc_name: account.holder,
      acc_no: account.number,
      bank_name: account.provider,
      method: accountMethods[account.kind],
      isRegHasBank: "true",
      terms: "true",
    }),
  });
