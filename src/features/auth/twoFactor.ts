import { queryOptions, useQueryClient } from "@tanstack/react-query";
import { type FormEvent, useState } from "react";
import { showDialog } from "~/controls/dialogs/dialogs";
import { showToast } from "~/controls/toast";
import { useSiteMutation } from "~/controls/useSiteMutation";
import { requestPostJson } from "~/core/api/client";
import { fetchData } from "~/core/api/fetchData";
import { byStatus, resolveOutcome } from "~/core/api/outcome";
import { authenticatorCodeFault, faultText } from "~/core/fieldRules";
import { readTwoFactor } from "~/core/records/twoFactor";
import { sessionNumber } from "~/core/session";

/** Forgotten with the page: it holds a secret. */
export const twoFactorQuery = queryOptions({
  queryKey: ["security"],
  gcTime: 0,
  queryFn: () => fetchData("security", readTwoFactor),
});

/** Switches the login by code on or off, by a code that proves that the app is at hand. */
export const useTwoFactorSwitch = (path: "enable2FA" | "disable2FA") => {
  const client = useQueryClient();
  const [code, setCode] = useState("");
  const [busy, send] = useSiteMutation("twoFactor");

  const submit = (event: FormEvent) => {
    event.preventDefault();
    const fault = faultText(authenticatorCodeFault(code));
    if (fault) return showToast(fault);
    send(async () => {
      const session = sessionNumber();
      const answer = await resolveOutcome(requestPostJson(path, { pincode: code }), {
        accepts: byStatus,
      });
      setCode("");
      const reload = () => client.fetchQuery({ ...twoFactorQuery, staleTime: 0 }).catch(() => {});
      const wanted = path === "enable2FA";
      const stands = wanted ? "Two-factor login is on." : "Two-factor login is off.";
      const tell = (message: string = stands) => showDialog({ kind: "success", message });
      // Without an answer the site itself tells how the switch stands.
      if (answer?.outcome === "unknown" && (await reload())?.enabled === wanted) return tell();
      if (!answer || sessionNumber() !== session) return;
      const { outcome, message = "" } = answer;
      // The form stays busy until the player has closed the message: its field would take the focus from it.
      if (outcome !== "accepted") return showDialog({ kind: "message", title: "Alert", message });
      await Promise.all([tell(answer.message), reload()]);
    });
  };
  return { code, setCode, busy, submit };
};
