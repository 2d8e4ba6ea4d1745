import { queryOptions, useQueryClient } from "@tanstack/react-query";
import { type FormEvent, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { showToast } from "~/controls/toast";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { requestPostJson } from "~/core/api/client";
import { fetchData } from "~/core/api/fetchData";
import { byStatus, resolveOutcome } from "~/core/api/outcome";
import { authenticatorCodeError, errorText } from "~/core/fieldRules";
import { readTwoFactor } from "~/core/records/twoFactor";
import { sessionNumber } from "~/core/session";

/** Not cached after the page has closed, because the response contains a secret. */
export const twoFactorQuery = queryOptions({
  queryKey: ["security"],
  gcTime: 0,
  queryFn: () => fetchData("security", readTwoFactor),
});

/** Turns two-factor login on or off. The code proves that the player has the authenticator app. */
export const useTwoFactorSwitch = (path: "enable2FA" | "disable2FA") => {
  const client = useQueryClient();
  const [code, setCode] = useState("");
  const [busy, send] = useSiteMutation("twoFactor");

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const error = errorText(authenticatorCodeError(code));
    if (error) return showToast(error);
    send(async () => {
      const session = sessionNumber();
      const result = await resolveOutcome(requestPostJson(path, { pincode: code }), {
        accepts: byStatus,
      });
      setCode("");
      const reload = () => client.fetchQuery({ ...twoFactorQuery, staleTime: 0 }).catch(() => {});
      const isEnabling = path === "enable2FA";
      const defaultMessage = isEnabling ? "Two-factor login is on." : "Two-factor login is off.";
      const showSuccess = (message: string = defaultMessage) => showDialog({ kind: "success", message });
      // If the outcome is unknown, the reloaded state shows whether the request took effect.
      if (result?.outcome === "unknown" && (await reload())?.enabled === isEnabling) return showSuccess();
      if (!result || sessionNumber() !== session) return;
      const { outcome, message = "" } = result;
      // Keeps the form busy while the dialog is open, because the code field would take the focus from the dialog.
      if (outcome !== "accepted") return showDialog({ kind: "message", title: "Alert", message });
      await Promise.all([showSuccess(result.message), reload()]);
    });
  };
  return { code, setCode, busy, submit };
};
