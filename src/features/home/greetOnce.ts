import { useDialogs } from "~/controls/dialogs/dialogs";
import { firstPageReady } from "~/core/firstPage";
import { useNavigationState } from "~/core/navigationState";
import { until } from "~/core/until";
import type { HomeView } from "./homeView";

const looksAtHome = () => {
  const { pageKey, openMenu } = useNavigationState.getState();
  return pageKey === "Home" && !openMenu && useDialogs.getState().dialogs.length === 0;
};

let greeted = false;

/** The first home view of a run may bring a banner that greets the player; later ones don't. */
export const greetOnce = async ({ popup }: HomeView) => {
  if (greeted) return;
  greeted = true;
  if (!popup) return;
  try {
    // The greeting doesn't hold up the start.
    await firstPageReady;
    const { preloadBannerPopup, showBannerPopup } = await import("~/controls/dialogs/showBannerPopup");
    await preloadBannerPopup(popup);
    // Whoever plays already, or types his password, isn't disturbed: he is greeted when he is back.
    await until(looksAtHome, useNavigationState, useDialogs);
    showBannerPopup(popup);
  } catch {
    // Nobody misses it.
  }
};
