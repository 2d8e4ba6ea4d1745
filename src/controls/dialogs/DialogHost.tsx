import { type ComponentType, useEffect, useState } from "react";
import { useDialogs } from "./dialogs";

/**
 * Once in the client: draws dialogs, pop-ups and foreign pages. The code for it loads at the first touch: so it doesn't
 * delay the first page, yet is there when the network has gone and a dialog has to say so.
 */
export function DialogHost() {
  const newest = useDialogs((s) => s.dialogs.at(-1)?.number);
  const [OpenDialogs, setOpenDialogs] = useState<ComponentType>();
  useEffect(() => {
    if (OpenDialogs) return;
    const load = () =>
      void import("./OpenDialogs").then(
        (loaded) => setOpenDialogs(() => loaded.OpenDialogs),
        () => {},
      );
    if (newest) load();
    const waiting = new AbortController();
    for (const event of ["pointerdown", "keydown"]) addEventListener(event, load, { signal: waiting.signal });
    return () => waiting.abort();
  }, [OpenDialogs, newest]);
  return OpenDialogs && <OpenDialogs />;
}
