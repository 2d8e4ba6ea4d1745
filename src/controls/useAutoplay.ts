import { type RefObject, useEffect, useEffectEvent } from "react";

/**
 * Runs an animation while it is visible and the player isn't touching, hovering over or focusing it. It doesn't run if
 * the player prefers reduced motion. `start` starts the animation and returns a function that stops it.
 */
export const useAutoplay = (
  ref: RefObject<HTMLElement | null>,
  enabled: boolean,
  start: () => () => void,
) => {
  const startNow = useEffectEvent(start);
  useEffect(() => {
    const element = ref.current;
    if (!element || !enabled || matchMedia("(prefers-reduced-motion: reduce)").matches) return;

    const pauseReasons = new Set(["unseen"]);
    let stop: (() => void) | undefined;
    const setPaused = (reason: string, paused: boolean) => {
      if (paused) pauseReasons.add(reason);
      else pauseReasons.delete(reason);
      stop?.();
      stop = pauseReasons.size > 0 ? undefined : startNow();
    };

    const observer = new IntersectionObserver((entries) =>
      setPaused("unseen", !entries.at(-1)?.isIntersecting),
    );
    observer.observe(element);
    const listening = new AbortController();
    const on = <Name extends keyof HTMLElementEventMap>(
      name: Name,
      listener: (event: HTMLElementEventMap[Name]) => void,
    ) => element.addEventListener(name, listener, { passive: true, signal: listening.signal });
    on("touchstart", () => setPaused("finger", true));
    on("touchend", ({ touches }) => setPaused("finger", touches.length > 0));
    on("touchcancel", () => setPaused("finger", false));
    // Only for a mouse, because the touch events above handle fingers.
    on("pointerenter", ({ pointerType }) => pointerType === "mouse" && setPaused("pointer", true));
    on("pointerleave", () => setPaused("pointer", false));
    on("focusin", ({ target }) =>
      setPaused("focus", target instanceof Element && target.matches(":focus-visible")),
    );
    on("focusout", () => setPaused("focus", false));
    return () => {
      observer.disconnect();
      listening.abort();
      stop?.();
    };
  }, [ref, enabled]);
};

/** Like `useAutoplay`, but calls `step` every `interval` milliseconds. Does nothing without an interval. */
export const useAutoplayInterval = (
  ref: RefObject<HTMLElement | null>,
  interval: number | undefined,
  step: () => void,
) => {
  const stepNow = useEffectEvent(step);
  useAutoplay(ref, interval !== undefined, () => {
    const timer = setInterval(() => document.hidden || stepNow(), interval);
    return () => clearInterval(timer);
  });
};
