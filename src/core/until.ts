type Store = { subscribe: (listener: () => void) => () => void };

/** Resolves once `holds` does, now or after a change of these stores. */
export const until = (holds: () => boolean, ...stores: Store[]) =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (!holds()) return;
      for (const stop of stops) stop();
      resolve();
    };
    const stops = stores.map((store) => store.subscribe(look));
    look();
  });
