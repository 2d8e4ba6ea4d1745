/** As long as the second tap of a quick double may take to come. */
const moment = 500;

let shield: HTMLElement | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
let pressed = false;
let lifted = Number.NEGATIVE_INFINITY;
/** What the finger was put on. */
let began: EventTarget | null = null;
let waiting = false;

const taps = ["pointerdown", "pointerup", "touchstart", "touchend", "mousedown", "mouseup", "click"];

const watch = (event: Event) => {
  if (event.type === "pointerdown") {
    pressed = true;
    began = event.target;
  }
  if (event.type === "pointerup" || event.type === "pointercancel") {
    pressed = false;
    lifted = performance.now();
  }
  // The tap is over: nothing more of it needs to arrive.
  if (event.type === "click") lifted = Number.NEGATIVE_INFINITY;
  // On a busy phone the second tap begins before the click of the first one: it must not end on what that brings.
  // A key's click has no count.
  const strayed =
    waiting && event.type === "click" && (event as MouseEvent).detail > 0 && event.target !== began;
  if (!strayed && (!shield || event.target !== shield)) return;
  // Nobody else may take it for a tap beside what is open.
  event.stopImmediatePropagation();
  // The field in use keeps its keyboard.
  if (event.type === "mousedown") event.preventDefault();
};
// Before all other listeners of the client: this module is loaded with the first control.
for (const type of [...taps, "pointercancel"])
  document.addEventListener(type, watch, { capture: true, passive: false });

/** A finger's click comes a little after it was lifted. */
const clickTime = 60;

/**
 * For half a second no tap reaches anything: what has just come isn't hit by a tap that was meant for what lay there
 * before, nor is what has just been uncovered. A tap that is under way still ends where it began.
 */
export const takeTaps = (): void => {
  const sinceLifted = performance.now() - lifted;
  waiting = pressed || sinceLifted < clickTime;
  if (waiting) return void setTimeout(takeTaps, pressed ? clickTime : clickTime - sinceLifted);
  if (!shield) {
    shield = document.createElement("div");
    shield.style.cssText = "position:fixed;inset:0;z-index:2147483647";
    document.body.append(shield);
  }
  clearTimeout(timer);
  timer = setTimeout(() => {
    shield?.remove();
    shield = undefined;
  }, moment);
};
