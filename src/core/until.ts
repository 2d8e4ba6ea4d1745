type Store = { subscribe: (listener: () => void) => () => void };

/** Resolves when `condition` returns `true`. It is checked immediately and after each change of the stores. */
export const until = (condition: () => boolean, ...stores: Store[]) =>
  new Promise<void>((resolve) => {
    const check = () => {
      if (!condition()) return;
      for (const unsubscribe of unsubscribers) unsubscribe();
      resolve();
    };
    const unsubscribers = stores.map((store) => store.subscribe(check));
    check();
  });
