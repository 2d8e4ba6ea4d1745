import { useEffect, useEffectEvent } from "react";
import { onBackKey } from "~/platform/backKey";
import { takeTaps } from "./shield";

/** What lies over the page, the top one last. */
const layers: (() => void)[] = [];

// First of all listeners: a layer below must not see the key that closed the one above it.
const closeTopOnEscape = (event: KeyboardEvent) => {
  const close = layers.at(-1);
  if (event.key !== "Escape" || event.isComposing || !close) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  close();
};

/**
 * The back key and Escape close what lies on top, one thing at a time. For every drawer, menu, dialog and
 * full-screen frame. `close` may also refuse, or ask first. A second tap hits nothing that has just come or gone.
 */
export const useLayer = (open: boolean, close: () => void): void => {
  const closeNow = useEffectEvent(close);
  useEffect(() => {
    if (!open) return;
    takeTaps();
    const layer = () => closeNow();
    const forgetKey = onBackKey(() => {
      layer();
      return true;
    });
    if (layers.push(layer) === 1) addEventListener("keydown", closeTopOnEscape, true);
    return () => {
      takeTaps();
      forgetKey();
      layers.splice(layers.indexOf(layer), 1);
      if (layers.length === 0) removeEventListener("keydown", closeTopOnEscape, true);
    };
  }, [open]);
};
