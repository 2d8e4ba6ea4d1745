let tell: () => void;

/** Resolves when the first page can be used. What isn't needed before it is loaded afterwards. */
export const firstPage = new Promise<void>((resolve) => {
  tell = resolve;
});

/** `npm run bench` reads the mark. */
export const firstPageShown = () => {
  if (performance.getEntriesByName("usable").length === 0) performance.mark("usable");
  tell();
};
