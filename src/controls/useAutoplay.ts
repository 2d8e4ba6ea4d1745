import { type RefObject, useEffect, useEffectEvent } from "react";

/**
 * What moves by itself does so only while nothing holds it: no finger, no pointer, no keyboard focus. It rests out of
 * sight, and always for players who want less motion. `start` sets it going and returns how to stop it.
 */
export const useAutoplay = (box: RefObject<HTMLElement | null>, moves: boolean, start: () => () => void) => {
  const startNow = useEffectEvent(start);
  useEffect(() => {
    const element = box.current;
    if (!element || !moves || matchMedia("(prefers-reduced-motion: reduce)").matches) return;

    const holds = new Set(["unseen"]);
    let stop: (() => void) | undefined;
    const hold = (reason: string, held: boolean) => {
      if (held) holds.add(reason);
      else holds.delete(reason);
      stop?.();
      stop = holds.size > 0 ? undefined : startNow();
    };

    const sight = new IntersectionObserver((entries) => hold("unseen", !entries.at(-1)?.isIntersecting));
    sight.observe(element);
    const listening = new AbortController();
    const on = <Name extends keyof HTMLElementEventMap>(
      name: Name,
      listener: (event: HTMLElementEventMap[Name]) => void,
    ) => element.addEventListener(name, listener, { passive: true, signal: listening.signal });
    on("touchstart", () => hold("finger", true));
    on("touchend", ({ touches }) => hold("finger", touches.length > 0));
    on("touchcancel", () => hold("finger", false));
    // Only a mouse rests on something: after a tap, browsers tell of a pointer that stays where the finger was.
    on("pointerenter", ({ pointerType }) => pointerType === "mouse" && hold("pointer", true));
    on("pointerleave", () => hold("pointer", false));
    on("focusin", ({ target }) =>
      hold("focus", target instanceof Element && target.matches(":focus-visible")),
    );
    on("focusout", () => hold("focus", false));
    return () => {
      sight.disconnect();
      listening.abort();
      stop?.();
    };
  }, [box, moves]);
};

/** Steps that follow each other every so many milliseconds. Without a number there are none. */
export const useSelfSteps = (
  box: RefObject<HTMLElement | null>,
  every: number | undefined,
  step: () => void,
) => {
  const stepNow = useEffectEvent(step);
  useAutoplay(box, every !== undefined, () => {
    const timer = setInterval(() => document.hidden || stepNow(), every);
    return () => clearInterval(timer);
  });
};
