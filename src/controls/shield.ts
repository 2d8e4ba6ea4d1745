/** How long the second tap of a quick double may take to come, in milliseconds. */
const moment = 500;

/** How far from the first one it may land, in pixels: a finger's breadth. */
const breadth = 40;

let shield: HTMLElement | undefined;
let shutsAll = false;
let timer: ReturnType<typeof setTimeout> | undefined;
let pressed = false;
let lifted = Number.NEGATIVE_INFINITY;
/** The element that the finger was put on. */
let began: EventTarget | null = null;
/** Whether that element was busy then. Such a tap doesn't count, even if it is free when the finger is lifted. */
let beganBusy = false;
let waiting = false;
/** The last tap, while the client still builds what it brings. */
let tapped: { clientX: number; clientY: number } | undefined;

const taps = ["pointerdown", "pointerup", "touchstart", "touchend", "mousedown", "mouseup", "click"];

/** A finger's click comes a little after it was lifted. */
const clickTime = 60;

const watch = (event: Event) => {
  if (event.type === "pointerdown") {
    pressed = true;
    began = event.target;
    beganBusy = (began as Element).closest(":disabled") !== null;
  }
  if (event.type === "pointerup" || event.type === "pointercancel") {
    pressed = false;
    lifted = performance.now();
  }
  // With its click the tap is over: `takeTaps` waits for nothing more of it.
  if (event.type === "click") lifted = Number.NEGATIVE_INFINITY;
  // On a busy phone the second tap begins before the click of the first one: it must not end on what the first one
  // brings. A click by a key has no count.
  const isTap = event.type === "click" && (event as MouseEvent).detail > 0;
  const strayed = isTap && (beganBusy || (waiting && event.target !== began));
  if (!strayed && (!shield || event.target !== shield)) {
    if (isTap) remember(event as MouseEvent);
    return;
  }
  // Otherwise a dialog would take it for a tap beside itself, and close.
  event.stopImmediatePropagation();
  // Otherwise the field in use would lose the focus, and with it the phone's keyboard.
  if (event.type === "mousedown") event.preventDefault();
};
// These run before all other listeners of the client, for this module is loaded with the first control.
for (const type of [...taps, "pointercancel"])
  document.addEventListener(type, watch, { capture: true, passive: false });

/** Even on a slow phone, what the tap brings at once is built before this timer's turn. */
const remember = (tap: MouseEvent) => {
  tapped = tap;
  setTimeout(() => {
    if (tapped === tap) tapped = undefined;
  }, clickTime);
};

/**
 * For half a second a tap that was meant for what lay there before doesn't reach what has just come or been uncovered.
 * After a tap only its own place is shut, where the second one of a double would land: elsewhere a player who knows the
 * way goes on at once. What comes by itself shuts the whole screen. A tap that is under way still ends where it began.
 */
export const takeTaps = (): void => {
  const sinceLifted = performance.now() - lifted;
  waiting = pressed || sinceLifted < clickTime;
  if (waiting) return void setTimeout(takeTaps, pressed ? clickTime : clickTime - sinceLifted);
  // A tap's place is counted from the window's corner, the shield's from the page's, which may be set in and enlarged.
  const { currentCSSZoom: zoom = 1 } = document.documentElement;
  const x = ((tapped?.clientX ?? 0) - document.body.getBoundingClientRect().left) / zoom;
  const y = (tapped?.clientY ?? 0) / zoom;
  // If the shield covers the whole screen already, this tap mustn't make it smaller.
  shutsAll = !tapped || (shield !== undefined && shutsAll);
  const place = shutsAll
    ? "inset:0"
    : `left:${x - breadth}px;top:${y - breadth}px;width:${2 * breadth}px;height:${2 * breadth}px`;
  shield ??= document.body.appendChild(document.createElement("div"));
  shield.style.cssText = `position:fixed;z-index:2147483647;${place}`;
  clearTimeout(timer);
  timer = setTimeout(() => {
    shield?.remove();
    shield = undefined;
  }, moment);
};

/** For a page that has come by a tap. One that came by the back key takes taps at once: a key is no double tap. */
export const takeSecondTap = (): void => {
  if (tapped) takeTaps();
};
