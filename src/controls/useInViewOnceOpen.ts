import { useEffect, useRef } from "react";

/**
 * For one of several things of which one is open at a time. What has just opened is held in view for a moment: one
 * above it has closed, and its own content may still be on its way.
 */
export const useInViewOnceOpen = <E extends HTMLElement>(open: boolean) => {
  const item = useRef<E>(null);
  const seen = useRef(false);
  useEffect(() => {
    if (!open) seen.current = false;
    // Whoever comes back to the page finds it as he left it.
    if (!open || seen.current || !item.current) return;
    const element = item.current;
    const size = new ResizeObserver(() => {
      element.scrollIntoView({ block: "nearest" });
      // Of a long one its beginning.
      element.firstElementChild?.scrollIntoView({ block: "nearest" });
    });
    size.observe(element);
    const stop = setTimeout(() => {
      seen.current = true;
      size.disconnect();
    }, 500);
    return () => {
      clearTimeout(stop);
      size.disconnect();
    };
  }, [open]);
  return item;
};
