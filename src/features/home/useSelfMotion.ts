import { type RefObject, useEffect, useEffectEvent } from "react";

/** Calls `step` once a frame with the milliseconds since the last one. Returns how to stop it. */
const eachFrame = (step: (passed: number) => void) => {
  let last = performance.now();
  let frame = requestAnimationFrame(function next(now) {
    step(now - last);
    last = now;
    frame = requestAnimationFrame(next);
  });
  return () => cancelAnimationFrame(frame);
};

const each = (every: number, step: (passed: number) => void) => {
  const timer = setInterval(() => document.hidden || step(every), every);
  return () => clearInterval(timer);
};

/**
 * What moves by itself takes a step every so many milliseconds, but never under a finger, the pointer or the
 * keyboard's focus, out of sight, or for players who want less motion.
 */
export const useSelfMotion = (
  box: RefObject<HTMLElement | null>,
  every: number | "frame" | undefined,
  step: (passed: number) => void,
) => {
  const stepNow = useEffectEvent(step);
  useEffect(() => {
    const element = box.current;
    if (!element || !every || matchMedia("(prefers-reduced-motion: reduce)").matches) return;

    const holds = new Set(["unseen"]);
    let stop: (() => void) | undefined;
    const hold = (reason: string, held: boolean) => {
      if (held) holds.add(reason);
      else holds.delete(reason);
      stop?.();
      const go = (passed: number) => stepNow(passed);
      stop = holds.size > 0 ? undefined : every === "frame" ? eachFrame(go) : each(every, go);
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
    // After a tap the pointer seems to stay where it was: only a mouse does.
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
  }, [box, every]);
};
