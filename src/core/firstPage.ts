import { useNavigationState } from "./navigationState";
import { until } from "./until";

let tell: () => void;

/** Resolves when the first page can be used. What isn't needed before it is loaded afterwards. */
export const firstPageReady = new Promise<void>((resolve) => {
  tell = resolve;
});

let shown = false;

/** A page can be used once it is painted and the splash has left it. `npm run bench` reads the mark. */
export const markFirstPageReady = async () => {
  if (shown) return;
  shown = true;
  await until(() => useNavigationState.getState().route !== "/splash", useNavigationState);
  requestAnimationFrame(() =>
    setTimeout(() => {
      performance.mark("usable");
      tell();
    }),
  );
};
