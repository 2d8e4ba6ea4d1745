import { useState } from "react";
import { agreed } from "~/controls/dialogs/agreed";
import { useSending } from "~/controls/useSending";
import type { Outcome } from "~/core/api/answerTo";
import { reloadProfile, useProfile } from "~/core/profile";

/**
 * A setting of the profile that is on or off. It shows what the player wants while that is sent, and goes back
 * when the site doesn't agree. `request` tells the profile of a yes.
 */
export const useProfileSwitch = (
  name: "secondPin" | "emailSubscription",
  request: (on: boolean) => Promise<Outcome | undefined>,
) => {
  const { data: profile } = useProfile();
  const [wanted, setWanted] = useState<boolean>();
  const [busy, send] = useSending();

  const change = (on: boolean) =>
    send(async () => {
      setWanted(on);
      const answer = await request(on);
      // Without an answer the site itself tells how the setting stands.
      const now = answer?.outcome === "unknown" ? await reloadProfile().catch(() => {}) : undefined;
      setWanted(undefined);
      if (now?.[name] !== on) agreed(answer);
    });
  return { on: wanted ?? profile?.[name] ?? false, busy, change };
};
