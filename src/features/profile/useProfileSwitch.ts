import { acceptedOrWarn } from "~/controls/dialogs/acceptedOrWarn";
import { useSingleTask } from "~/controls/useSingleTask";
import type { Outcome } from "~/core/api/outcome";
import { reloadProfile, useProfile } from "~/core/profile";
import { createPlayerStore, sessionNumber } from "~/core/session";

type Setting = "secondPin" | "emailSubscription";

/** Pending changes are stored outside the component, so that a reopened account panel still shows them. */
const usePendingSettings = createPlayerStore<Partial<Record<Setting, boolean>>>({});

/**
 * Switch for a setting of the profile. Shows the new value while the request is pending, and the profile's value
 * afterwards. `request` has to update the cached profile if the change is accepted.
 */
export const useProfileSwitch = (name: Setting, request: (on: boolean) => Promise<Outcome | undefined>) => {
  const { data: profile } = useProfile();
  const pendingValue = usePendingSettings((s) => s[name]);
  const [, send] = useSingleTask();

  const change = (on: boolean) =>
    send(async () => {
      if (usePendingSettings.getState()[name] !== undefined) return;
      usePendingSettings.setState({ [name]: on });
      const session = sessionNumber();
      const result = await request(on);
      // If the outcome is unknown, the reloaded profile shows whether the change took effect.
      const reloaded = result?.outcome === "unknown" ? await reloadProfile().catch(() => {}) : undefined;
      // Ignores the result if the session has ended, because the store may already contain changes of the next player.
      if (sessionNumber() !== session) return;
      usePendingSettings.setState({ [name]: undefined });
      if (reloaded?.[name] !== on) acceptedOrWarn(result);
    });
  return { on: pendingValue ?? profile?.[name] ?? false, busy: pendingValue !== undefined, change };
};
