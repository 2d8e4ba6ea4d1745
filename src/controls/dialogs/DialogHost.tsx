import { type ComponentType, useEffect, useState } from "react";
import { useDialogs } from "./dialogs";

/**
 * Mounted once in the client. Shows dialogs, pop-ups and external pages. Their code loads at the first tap, key press
 * or dialog, so that it doesn't delay the first page but is available if the connection is lost.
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
