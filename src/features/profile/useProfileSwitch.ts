import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { useSending } from "~/controls/useSending";
import type { Outcome } from "~/core/api/outcome";
import { reloadProfile, useProfile } from "~/core/profile";
import { createPlayerStore, sessionNumber } from "~/core/session";

type Setting = "secondPin" | "emailSubscription";

/** What is being sent belongs to the player, not to the panel: whoever opens that anew sees it run. */
const usePendingSettings = createPlayerStore<Partial<Record<Setting, boolean>>>({});

/**
 * A setting of the profile that is on or off. It shows what the player wants while that is sent, and goes back
 * when the site doesn't agree. `request` tells the profile of a yes.
 */
export const useProfileSwitch = (name: Setting, request: (on: boolean) => Promise<Outcome | undefined>) => {
  const { data: profile } = useProfile();
  const wanted = usePendingSettings((s) => s[name]);
  const [, send] = useSending();

  const change = (on: boolean) =>
    send(async () => {
      if (usePendingSettings.getState()[name] !== undefined) return;
      usePendingSettings.setState({ [name]: on });
      const session = sessionNumber();
      const answer = await request(on);
      // Without an answer the site itself tells how the setting stands.
      const now = answer?.outcome === "unknown" ? await reloadProfile().catch(() => {}) : undefined;
      // The session is over, and the store may hold the next player's wishes.
      if (!answer || sessionNumber() !== session) return;
      usePendingSettings.setState({ [name]: undefined });
      if (now?.[name] !== on) acceptedOrWarn(answer);
    });
  return { on: wanted ?? profile?.[name] ?? false, busy: wanted !== undefined, change };
};
