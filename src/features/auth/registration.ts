import { queryOptions } from "@tanstack/react-query";
import { type FormFields, requestGet, requestMultipart } from "~/core/api/client";
import { RequestFailure } from "~/core/api/failures";
import { type AccountKind, accountMethods } from "~/core/availability";
import { object } from "~/core/records/read";
import { readRegisterOptions } from "~/core/records/registerOptions";

/** Asked for whenever the form opens: each holds a token for one registration. */
export const registerOptionsQuery = queryOptions({
  queryKey: ["register"],
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: 0,
  queryFn: async () => {
    const { body } = await requestGet("register");
    const options = readRegisterOptions(object(body)?.data);
    if (!options) throw new RequestFailure("Failed to load data!");
    return options;
  },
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
  account?: { kind: AccountKind; provider: string; holder: string; number: string };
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
