/** Maximum time between the taps of a double tap, in milliseconds. */
const blockDuration = 500;

/** Maximum distance between the taps of a double tap, in pixels. */
const fingerWidth = 40;

/** The last tap, until the client has rendered its immediate result. */
let lastTap: MouseEvent | undefined;
/** Whether the tap began on a busy button. Such taps are ignored, even if the button is enabled before they end. */
let startedOnBusyButton = false;

const handleTapEvent = (event: Event) => {
  const { type, target, detail } = event as MouseEvent & { target: Element };
  if (type === "pointerdown") startedOnBusyButton = target.closest(":disabled") !== null;
  // Clicks by keyboard have a `detail` of 0.
  const isTap = type === "click" && detail > 0;
  if (target.localName === "tap-overlay" || (isTap && startedOnBusyButton)) {
    // Keeps dialogs from treating this as a tap outside and closing.
    event.stopImmediatePropagation();
    // Keeps the focus and the keyboard in the current field, and stops a click from submitting a form.
    if (type === "mousedown" || isTap) event.preventDefault();
  } else if (type === "pointerdown" || isTap) {
    lastTap = event as MouseEvent;
    // Forgets the tap after its immediate result has been rendered. Even on a slow phone, this timer doesn't run
    // earlier.
    setTimeout(() => {
      if (lastTap === event) lastTap = undefined;
    }, 60);
  }
};
// Capturing listeners on `window` run before all other listeners of the client.
for (const type of ["pointerdown", "pointerup", "touchstart", "touchend", "mousedown", "mouseup", "click"])
  addEventListener(type, handleTapEvent, true);

/**
 * Blocks taps for half a second after the screen has changed, to prevent accidental double taps. Directly after a tap,
 * only the area around it is blocked. In all other cases, the whole screen is blocked.
 */
export const blockTaps = (): void => {
  // Added to the root element, because the body may be zoomed, and is centred on wide screens. The tap's coordinates
  // are relative to the window.
  const overlay = document.documentElement.appendChild(document.createElement("tap-overlay"));
  const area = lastTap
    ? `left:${lastTap.clientX - fingerWidth}px;top:${lastTap.clientY - fingerWidth}px;width:${2 * fingerWidth}px;height:${2 * fingerWidth}px`
    : "inset:0";
  overlay.style.cssText = `position:fixed;z-index:2147483647;${area}`;
  // Uses two timers, so that a busy phone handles pending taps before the overlay is removed.
  setTimeout(() => setTimeout(() => overlay.remove(), 60), blockDuration - 60);
};

/**
 * Call this when a page opens. Blocks taps if a tap has opened the page. After the back key, there can't be a double
 * tap.
 */
export const blockSecondTap = (): void => {
  if (lastTap) blockTaps();
};
