import { type RefObject, startTransition, useEffect, useState } from "react";

/** Whether the element has ever been within half a screen of the visible area. `margin` changes this distance. */
export const useNearViewport = (ref: RefObject<HTMLElement | null>, margin = "50%"): boolean => {
  const [isNear, setIsNear] = useState(false);
  useEffect(() => {
    const element = ref.current;
    if (!element || isNear) return;
    // `rootMargin` only has an effect if `root` is the scrolling element.
    const update = (entries: IntersectionObserverEntry[]) =>
      entries.at(-1)?.isIntersecting && startTransition(() => setIsNear(true));
    const observer = new IntersectionObserver(update, { root: element.closest("main"), rootMargin: margin });
    observer.observe(element);
    return () => observer.disconnect();
  }, [ref, isNear, margin]);
  return isNear;
};
