/** As long as the second tap of a quick double may take to come. */
const moment = 500;

/** And as far from the first one, in pixels: a finger's breadth. */
const breadth = 40;

let shield: HTMLElement | undefined;
let shutsAll = false;
let timer: ReturnType<typeof setTimeout> | undefined;
let pressed = false;
let lifted = Number.NEGATIVE_INFINITY;
/** What the finger was put on. */
let began: EventTarget | null = null;
/** That was busy then: the tap doesn't count, though it may be free when the finger is lifted. */
let beganBusy = false;
let waiting = false;
/** The tap whose consequences are being built. */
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
  // The tap is over: nothing more of it needs to arrive.
  if (event.type === "click") lifted = Number.NEGATIVE_INFINITY;
  // On a busy phone the second tap begins before the click of the first one: it must not end on what that brings.
  // A key's click has no count.
  const isTap = event.type === "click" && (event as MouseEvent).detail > 0;
  const strayed = isTap && (beganBusy || (waiting && event.target !== began));
  if (!strayed && (!shield || event.target !== shield)) {
    if (isTap) remember(event as MouseEvent);
    return;
  }
  // Nobody else may take it for a tap beside what is open.
  event.stopImmediatePropagation();
  // The field in use keeps its keyboard.
  if (event.type === "mousedown") event.preventDefault();
};
// Before all other listeners of the client: this module is loaded with the first control.
for (const type of [...taps, "pointercancel"])
  document.addEventListener(type, watch, { capture: true, passive: false });

/** However slow the phone: what the tap brings at once is built before the timer's turn. */
const remember = (tap: MouseEvent) => {
  tapped = tap;
  setTimeout(() => {
    if (tapped === tap) tapped = undefined;
  }, clickTime);
};

/**
 * For half a second no tap reaches what has just come, or has just been uncovered, if it was meant for what lay there
 * before. After a tap of the player's only its own place is shut, where the second one of a double would land: who
 * knows the way goes on at once. What comes by itself shuts everything. A tap that is under way still ends where it
 * began.
 */
export const takeTaps = (): void => {
  const sinceLifted = performance.now() - lifted;
  waiting = pressed || sinceLifted < clickTime;
  if (waiting) return void setTimeout(takeTaps, pressed ? clickTime : clickTime - sinceLifted);
  // Taps are told by the window: the page may begin within it, and be enlarged.
  const { currentCSSZoom: zoom = 1 } = document.documentElement;
  const x = ((tapped?.clientX ?? 0) - document.body.getBoundingClientRect().left) / zoom;
  const y = (tapped?.clientY ?? 0) / zoom;
  // One that shuts everything already goes on doing so.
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

/** For a page that has come. By the back key nothing can be tapped twice: then it is free at once. */
export const takeSecondTap = (): void => {
  if (tapped) takeTaps();
};
