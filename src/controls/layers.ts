import { useEffect, useEffectEvent } from "react";
import { onBackKey } from "~/platform/backKey";
import { blockTaps } from "./tapGuard";

/** Functions that close the open layers, the top layer last. */
const closeHandlers: (() => void)[] = [];

// Uses the capture phase, so that no layer below handles the key that has closed the top one.
const closeTopOnEscape = (event: KeyboardEvent) => {
  const close = closeHandlers.at(-1);
  if (event.key !== "Escape" || event.isComposing || !close) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  close();
};

/** While `open`, the back key and Escape call `close` of the top layer. `close` may keep the layer open. */
export const useBackKey = (open: boolean, close: () => void): void => {
  const closeNow = useEffectEvent(close);
  useEffect(() => {
    if (!open) return;
    const closeHandler = () => closeNow();
    const removeBackKeyHandler = onBackKey(() => {
      closeHandler();
      return true;
    });
    if (closeHandlers.push(closeHandler) === 1) addEventListener("keydown", closeTopOnEscape, true);
    return () => {
      removeBackKeyHandler();
      closeHandlers.splice(closeHandlers.indexOf(closeHandler), 1);
      if (closeHandlers.length === 0) removeEventListener("keydown", closeTopOnEscape, true);
    };
  }, [open]);
};

/** Blocks taps when the result of a request is shown, so that a double tap doesn't send the request again. */
export const useBlockTapsOnMessage = (message: string | undefined): void => {
  useEffect(() => {
    if (message) blockTaps();
  }, [message]);
};

/**
 * For everything that covers or replaces the page, such as menus, dialogs and the second step of a form. The back key
 * closes the top layer. Taps are blocked briefly when a layer opens or closes, to prevent accidental double taps.
 */
export const useLayer = (open: boolean, close: () => void): void => {
  useBackKey(open, close);
  useEffect(() => {
    if (!open) return;
    blockTaps();
    return blockTaps;
  }, [open]);
};
