import { useLayoutEffect, useRef } from "react";

/**
 * Restores the scroll position of each list on a page that replaces one list with another. `list` is the shown list.
 */
export const useListScrollPosition = (list: unknown) => {
  const content = useRef<HTMLDivElement>(null);
  const positions = useRef(new Map<unknown, number>());
  const shownList = useRef(list);
  useLayoutEffect(() => {
    const page = content.current?.closest("main");
    if (!page) return;
    page.scrollTop = positions.current.get(list) ?? 0;
    // Moves the focus to the page, because the tapped tile had the focus and has been removed.
    if (shownList.current !== list) page.focus({ preventScroll: true });
    shownList.current = list;
    const savePosition = () => positions.current.set(list, page.scrollTop);
    page.addEventListener("scroll", savePosition, { passive: true });
    return () => page.removeEventListener("scroll", savePosition);
  }, [list]);
  return content;
};
