import { useDialogs } from "~/controls/dialogs/dialogs";
import { firstPageReady } from "~/core/firstPage";
import { useNavigationState } from "~/core/navigationState";
import { until } from "~/core/until";
import type { HomeView } from "./homeView";

const isHomePageVisible = () => {
  const { pageKey, openMenu } = useNavigationState.getState();
  return pageKey === "Home" && !openMenu && useDialogs.getState().dialogs.length === 0;
};

let alreadyCalled = false;

/** Shows the welcome pop-up if the first home view after the start has one. Later calls do nothing. */
export const showWelcomePopup = async ({ popup }: HomeView) => {
  if (alreadyCalled) return;
  alreadyCalled = true;
  if (!popup) return;
  try {
    // Waits for the first page, because the pop-up must not delay the start.
    await firstPageReady;
    const { preloadBannerPopup, showBannerPopup } = await import("~/controls/dialogs/showBannerPopup");
    await preloadBannerPopup(popup);
    // Waits until only the home page is visible, so that the pop-up doesn't interrupt a game or a login.
    await until(isHomePageVisible, useNavigationState, useDialogs);
    showBannerPopup(popup);
  } catch {
    // Errors are ignored, because the client works without the pop-up.
  }
};
