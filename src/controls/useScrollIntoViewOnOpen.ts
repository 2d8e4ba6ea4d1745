import { useEffect, useRef } from "react";

/** Maximum time that an opened entry is kept in view while its content loads, in milliseconds. */
const contentTimeout = 3000;

/**
 * For lists in which one entry is open at a time. An opened entry moves when the entry above it closes, and grows when
 * its content has loaded. Keeps the opened entry in view for `contentTimeout`, or until the player touches the page,
 * scrolls or presses a key.
 */
export const useScrollIntoViewOnOpen = <E extends HTMLElement>(open: boolean) => {
  const item = useRef<E>(null);
  const isDone = useRef(false);
  useEffect(() => {
    if (!open) isDone.current = false;
    // Doesn't scroll again when the player returns to the page.
    if (!open || isDone.current || !item.current) return;
    const element = item.current;
    const resizeObserver = new ResizeObserver(() => {
      element.scrollIntoView({ block: "nearest" });
      // If the entry is higher than the screen, show its beginning.
      element.firstElementChild?.scrollIntoView({ block: "nearest" });
    });
    resizeObserver.observe(element);
    const stop = () => {
      isDone.current = true;
      resizeObserver.disconnect();
    };
    const timer = setTimeout(stop, contentTimeout);
    const inputEvents = ["pointerdown", "wheel", "keydown"];
    for (const eventName of inputEvents) addEventListener(eventName, stop);
    return () => {
      resizeObserver.disconnect();
      clearTimeout(timer);
      for (const eventName of inputEvents) removeEventListener(eventName, stop);
    };
  }, [open]);
  return item;
};
