import { useLayoutEffect, useRef } from "react";

/** A page that shows several lists in turn finds each where it was left. `list` tells them apart. */
export const useListScrollPosition = (list: unknown) => {
  const content = useRef<HTMLDivElement>(null);
  const positions = useRef(new Map<unknown, number>());
  const shown = useRef(list);
  useLayoutEffect(() => {
    const page = content.current?.closest("main");
    if (!page) return;
    page.scrollTop = positions.current.get(list) ?? 0;
    // The tile that was tapped is gone, and the focus with it.
    if (shown.current !== list) page.focus({ preventScroll: true });
    shown.current = list;
    const remember = () => positions.current.set(list, page.scrollTop);
    page.addEventListener("scroll", remember, { passive: true });
    return () => page.removeEventListener("scroll", remember);
  }, [list]);
  return content;
};
