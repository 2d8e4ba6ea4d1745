import { queryOptions, useQueryClient } from "@tanstack/react-query";
import { type FormEvent, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { showToast } from "~/controls/toast";
import { useSending } from "~/controls/useSending";
import { answerByStatus } from "~/core/api/answerTo";
import { requestGetParsed, requestPostJson } from "~/core/api/client";
import { RequestFailure } from "~/core/api/failures";
import { authenticatorCodeFault, faultText } from "~/core/fieldRules";
import { object, text } from "~/core/records/read";
import { readTwoFactor } from "~/core/records/twoFactor";

/** Forgotten with the page: it holds a secret. */
export const twoFactorQuery = queryOptions({
  queryKey: ["security"],
  gcTime: 0,
  queryFn: async () => {
    const { status, body } = await requestGetParsed("security");
    const reply = object(body);
    const twoFactor = readTwoFactor(reply?.data);
    if (!twoFactor) throw new RequestFailure(text(reply?.message) ?? "Failed to load data!", status);
    return twoFactor;
  },
});

/** Switches the login by code on or off, by a code that proves that the app is at hand. */
export const useTwoFactorSwitch = (path: "enable2FA" | "disable2FA") => {
  const client = useQueryClient();
  const [code, setCode] = useState("");
  const [busy, send] = useSending();

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const fault = faultText(authenticatorCodeFault(code));
    if (fault) return showToast(fault);
    send(async () => {
      const answer = await answerByStatus(requestPostJson(path, { pincode: code }));
      setCode("");
      if (!answer) return;
      const { accepted, message = "Success" } = answer;
      if (!accepted) return void showDialog({ kind: "message", title: "Alert", message });
      showDialog({ kind: "success", message });
      await client.invalidateQueries(twoFactorQuery);
    });
  };
  return { code, setCode, busy, submit };
};
