import { useNavigationState } from "./navigationState";
import { until } from "./until";

let resolveReady: () => void;

/** Resolves when the first page is usable. Code that isn't needed earlier is loaded afterwards. */
export const firstPageReady = new Promise<void>((resolve) => {
  resolveReady = resolve;
});

let marked = false;

/**
 * Resolves `firstPageReady` once the splash screen is gone and the page is painted. Also sets the performance mark
 * "usable", which `npm run bench` reads.
 */
export const markFirstPageReady = async () => {
  if (marked) return;
  marked = true;
  await until(() => useNavigationState.getState().route !== "/splash", useNavigationState);
  requestAnimationFrame(() =>
    setTimeout(() => {
      performance.mark("usable");
      resolveReady();
    }),
  );
};
