import { type RefObject, startTransition, useEffect, useState } from "react";

/** Whether the page has ever been scrolled to within half a screen of something, or as near as `within` says. */
export const useNearViewport = (box: RefObject<HTMLElement | null>, within = "50%"): boolean => {
  const [near, setNear] = useState(false);
  useEffect(() => {
    const element = box.current;
    if (!element || near) return;
    // The margin counts only for the element that scrolls.
    const look = (entries: IntersectionObserverEntry[]) =>
      entries.at(-1)?.isIntersecting && startTransition(() => setNear(true));
    const sight = new IntersectionObserver(look, { root: element.closest("main"), rootMargin: within });
    sight.observe(element);
    return () => sight.disconnect();
  }, [box, near, within]);
  return near;
};
