import { useEffect, useRef } from "react";

/** As long as content that is still on its way may take. */
const timeForContent = 3000;

/**
 * For several things of which one is open at a time. What has just opened is held in view until the player touches
 * something: it moves when the one above it closes, and when its own content comes.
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
      // If it is higher than the screen, its beginning shows.
      element.firstElementChild?.scrollIntoView({ block: "nearest" });
    });
    size.observe(element);
    const stop = () => {
      seen.current = true;
      size.disconnect();
    };
    const timer = setTimeout(stop, timeForContent);
    const touches = ["pointerdown", "wheel", "keydown"];
    for (const touch of touches) addEventListener(touch, stop);
    return () => {
      size.disconnect();
      clearTimeout(timer);
      for (const touch of touches) removeEventListener(touch, stop);
    };
  }, [open]);
  return item;
};
