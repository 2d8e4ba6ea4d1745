import type { HomeView } from "./homeView";

let greeted = false;

/** The first home view of a run may bring a banner that greets the player; later ones don't. */
export const greetOnce = ({ popup }: HomeView) => {
  if (greeted) return;
  greeted = true;
  if (popup) void import("./showGreeting").then((greeting) => greeting.showGreeting(popup)).catch(() => {});
};
