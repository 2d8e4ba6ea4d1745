import { queryOptions } from "@tanstack/react-query";
import { requestGetParsed, requestMultipart } from "~/core/api/client";
import { readReply } from "~/core/api/fetchData";
import { accountMethods } from "~/core/records/accountProvider";
import { object } from "~/core/records/read";
import { readRegisterOptions } from "~/core/records/registerOptions";
import type { NewAccount } from "~/money/newAccount";
import { oneByOne, retryAsGuest } from "~/player/retryAsGuest";

/** Asked for whenever the form opens: each holds a token for one registration. */
export const registerOptionsQuery = queryOptions({
  queryKey: ["register"],
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: 0,
  // Cut short by a login that still wants a PIN, it would end that login by asking again.
  retry: false,
  queryFn: async () =>
    readReply(await oneByOne(() => retryAsGuest(() => requestGetParsed("register"))), (body) =>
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
  /** Where the site wants one. */
  account?: NewAccount;
};

/** What isn't named here goes out under its own name, so no field is forgotten. */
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
