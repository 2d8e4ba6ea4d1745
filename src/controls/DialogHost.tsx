import { type ComponentType, useEffect, useState } from "react";
import { useDialogs } from "./dialogs";

/**
 * Once in the client: draws dialogs, pop-ups and foreign pages. What draws them comes after the first page,
 * but before it is needed: the message that the network is gone must not wait for the network.
 */
export function DialogHost() {
  const newest = useDialogs((s) => s.dialogs.at(-1)?.number);
  const [OpenDialogs, setOpenDialogs] = useState<ComponentType>();
  useEffect(() => {
    if (OpenDialogs) return;
    const load = () =>
      import("./OpenDialogs").then(
        (loaded) => setOpenDialogs(() => loaded.OpenDialogs),
        () => {},
      );
    const timer = setTimeout(load, newest ? 0 : 1500);
    return () => clearTimeout(timer);
  }, [OpenDialogs, newest]);
  return OpenDialogs && <OpenDialogs />;
}
