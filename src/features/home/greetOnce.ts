import { useDialogs } from "~/controls/dialogs";
import { firstPage } from "~/core/firstPage";
import { useNavigationState } from "~/core/navigationState";
import type { HomeView } from "./homeView";

const looksAtHome = () => {
  const { pageKey, menuClosed, accountPanelOpen } = useNavigationState.getState();
  return pageKey === "Home" && menuClosed && !accountPanelOpen && useDialogs.getState().dialogs.length === 0;
};

/** Whoever plays already, or types his password, isn't disturbed: he is greeted when he is back. */
const atHome = () =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (!looksAtHome()) return;
      for (const stop of stops) stop();
      resolve();
    };
    const stops = [useNavigationState.subscribe(look), useDialogs.subscribe(look)];
    look();
  });

let greeted = false;

/** The first home view of a run may bring a banner that greets the player; later ones don't. */
export const greetOnce = async ({ popup }: HomeView) => {
  if (greeted) return;
  greeted = true;
  if (!popup) return;
  try {
    // Nor is the start held up by it.
    await firstPage;
    const { showGreeting } = await import("./showGreeting");
    await atHome();
    showGreeting(popup);
  } catch {
    // Nobody misses it.
  }
};
