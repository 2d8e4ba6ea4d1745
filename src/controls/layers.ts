import { useEffect, useEffectEvent } from "react";
import { onBackKey } from "~/platform/backKey";
import { blockTaps } from "./tapGuard";

/** What lies over the page, the top one last. */
const layers: (() => void)[] = [];

// The first of all listeners: a layer below must not see the key that closed the one above it.
const closeTopOnEscape = (event: KeyboardEvent) => {
  const close = layers.at(-1);
  if (event.key !== "Escape" || event.isComposing || !close) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  close();
};

/** The back key and Escape call `close` while `open`; of several, the last one only. It may also refuse, or ask first. */
export const useBackKey = (open: boolean, close: () => void): void => {
  const closeNow = useEffectEvent(close);
  useEffect(() => {
    if (!open) return;
    const layer = () => closeNow();
    const forgetKey = onBackKey(() => {
      layer();
      return true;
    });
    if (layers.push(layer) === 1) addEventListener("keydown", closeTopOnEscape, true);
    return () => {
      forgetKey();
      layers.splice(layers.indexOf(layer), 1);
      if (layers.length === 0) removeEventListener("keydown", closeTopOnEscape, true);
    };
  }, [open]);
};

/** When a message comes of something sent, the second tap of a quick double doesn't send it again. */
export const useBlockTapsOn = (message: string | undefined): void => {
  useEffect(() => {
    if (message) blockTaps();
  }, [message]);
};

/**
 * Whatever lies over the page or takes its place: every drawer, menu, dialog, full-screen frame and second step of a
 * form. The back key closes what lies on top, one thing at a time, and a second tap hits nothing that has just come
 * or gone.
 */
export const useLayer = (open: boolean, close: () => void): void => {
  useBackKey(open, close);
  useEffect(() => {
    if (!open) return;
    blockTaps();
    return blockTaps;
  }, [open]);
};
