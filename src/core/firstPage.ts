import { useNavigationState } from "./navigationState";

let tell: () => void;

/** Resolves when the first page can be used. What isn't needed before it is loaded afterwards. */
export const firstPage = new Promise<void>((resolve) => {
  tell = resolve;
});

const splashGone = () =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (useNavigationState.getState().route === "/splash") return;
      stop();
      resolve();
    };
    const stop = useNavigationState.subscribe(look);
    look();
  });

let shown = false;

/** A page can be used once it is painted and the splash has left it. `npm run bench` reads the mark. */
export const firstPageShown = async () => {
  if (shown) return;
  shown = true;
  await splashGone();
  requestAnimationFrame(() =>
    setTimeout(() => {
      performance.mark("usable");
      tell();
    }),
  );
};
