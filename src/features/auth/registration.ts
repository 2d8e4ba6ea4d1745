import { queryOptions } from "@tanstack/react-query";
import { readReply } from "~/core/api/ask";
import { type FormFields, requestAlone, requestMultipart } from "~/core/api/client";
import { accountMethods } from "~/core/records/accountProvider";
import { object } from "~/core/records/read";
import { readRegisterOptions } from "~/core/records/registerOptions";
import type { NewAccount } from "~/money/newAccount";
import { asStranger, inTurn } from "~/player/asStranger";

/** Asked for whenever the form opens: each holds a token for one registration. */
export const registerOptionsQuery = queryOptions({
  queryKey: ["register"],
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: 0,
  // Cut short by a login that still wants a PIN, it would end that login by asking again.
  retry: false,
  queryFn: async () =>
    readReply(await inTurn(() => asStranger(() => requestAlone("register"))), (body) =>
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

export const submitRegistration = ({ account, ...player }: NewPlayer) => {
  const fields: FormFields = {
    user_name: player.userName,
    password: player.password,
    password_confirm: player.password,
    mobile_no: player.mobile,
    captcha: player.captcha,
    ref_code: player.referralCode,
    register_token: player.token ?? "",
  };
  if (player.email) fields.email = player.email;
  if (account)
    Object.assign(fields, {
      acc_name: account.holder,
      acc_no: account.number,
      bank_name: account.provider,
      method: accountMethods[account.kind],
      isRegHasBank: "true",
      terms: "true",
    });
  return requestMultipart("submitregister", fields);
};
