/** How long the second tap of a quick double may take to come, in milliseconds. */
const moment = 500;

/** How far from the first one it may land, in pixels: a finger's breadth. */
const breadth = 40;

/** The last tap, while the client still builds what it brings. */
let tap: MouseEvent | undefined;
/** Whether it began on a busy button. Such a tap doesn't count, even if the button is free when the finger is lifted. */
let beganBusy = false;

const watch = (event: Event) => {
  const { type, target, detail } = event as MouseEvent & { target: Element };
  if (type === "pointerdown") beganBusy = target.closest(":disabled") !== null;
  // A click by a key has no count.
  const isTap = type === "click" && detail > 0;
  if (target.localName === "tap-cover" || (isTap && beganBusy)) {
    // Otherwise a dialog would take it for a tap beside itself, and close.
    event.stopImmediatePropagation();
    // Otherwise the field in use would lose the focus, and with it the phone's keyboard; and a click would send its form.
    if (type === "mousedown" || isTap) event.preventDefault();
  } else if (type === "pointerdown" || isTap) {
    tap = event as MouseEvent;
    // Even on a slow phone, what the tap brings at once is built before this timer's turn.
    setTimeout(() => {
      if (tap === event) tap = undefined;
    }, 60);
  }
};
// At the window they run before all other listeners of the client.
for (const type of ["pointerdown", "pointerup", "touchstart", "touchend", "mousedown", "mouseup", "click"])
  addEventListener(type, watch, true);

/**
 * What has just come or been uncovered is covered for half a second, so that no tap reaches it that was meant for what
 * lay there before: where the player has just tapped, or wholly if it came by itself.
 */
export const blockTaps = (): void => {
  // A child of the page itself: the body doesn't begin where the window does, and may be enlarged.
  const cover = document.documentElement.appendChild(document.createElement("tap-cover"));
  const place = tap
    ? `left:${tap.clientX - breadth}px;top:${tap.clientY - breadth}px;width:${2 * breadth}px;height:${2 * breadth}px`
    : "inset:0";
  cover.style.cssText = `position:fixed;z-index:2147483647;${place}`;
  // In two steps: after a while of work, a busy phone deals with the taps that came meanwhile before the second one.
  setTimeout(() => setTimeout(() => cover.remove(), 60), moment - 60);
};

/** For a page that has come by a tap. One that came by the back key takes taps at once: a key is no double tap. */
export const blockSecondTap = (): void => {
  if (tap) blockTaps();
};
