import { type RefObject, useEffect, useEffectEvent } from "react";

/**
 * What moves by itself takes a step every so many milliseconds, but never under a finger, the pointer or the
 * keyboard's focus, out of sight, or for players who want less motion.
 */
export const useSelfMotion = (
  box: RefObject<HTMLElement | null>,
  every: number | undefined,
  step: () => void,
) => {
  const stepNow = useEffectEvent(step);
  useEffect(() => {
    const element = box.current;
    if (!element || !every || matchMedia("(prefers-reduced-motion: reduce)").matches) return;

    const holds = new Set(["unseen"]);
    let timer: ReturnType<typeof setInterval> | undefined;
    const hold = (reason: string, held: boolean) => {
      if (held) holds.add(reason);
      else holds.delete(reason);
      clearInterval(timer);
      if (holds.size === 0) timer = setInterval(() => document.hidden || stepNow(), every);
    };

    const sight = new IntersectionObserver(([entry]) => hold("unseen", !entry?.isIntersecting));
    sight.observe(element);
    const listening = new AbortController();
    const on = <Name extends keyof HTMLElementEventMap>(
      name: Name,
      listener: (event: HTMLElementEventMap[Name]) => void,
    ) => element.addEventListener(name, listener, { passive: true, signal: listening.signal });
    on("touchstart", () => hold("finger", true));
    for (const name of ["touchend", "touchcancel"] as const)
      on(name, ({ touches }) => hold("finger", touches.length > 0));
    // A tap looks like a pointer that came and never left: only a mouse does both.
    on("pointerenter", ({ pointerType }) => pointerType === "mouse" && hold("pointer", true));
    on("pointerleave", () => hold("pointer", false));
    on("focusin", ({ target }) =>
      hold("focus", target instanceof Element && target.matches(":focus-visible")),
    );
    on("focusout", () => hold("focus", false));
    return () => {
      sight.disconnect();
      listening.abort();
      clearInterval(timer);
    };
  }, [box, every]);
};
