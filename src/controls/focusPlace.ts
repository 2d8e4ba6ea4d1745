/** An element that had the focus, and where it stood: its position in each box around it. */
type Place = { element: HTMLElement; around: { box: Element; position: number }[] };

const kept = 5;
let places: Place[] = [];

const placeOf = (element: HTMLElement): Place => {
  const around: Place["around"] = [];
  for (let inner: Element = element; inner.parentElement; inner = inner.parentElement) {
    const box = inner.parentElement;
    if (box === document.body) break;
    around.push({ box, position: [...box.children].indexOf(inner) });
  }
  return { element, around };
};

addEventListener("focusin", ({ target }) => {
  if (target instanceof HTMLElement) places = [...places.slice(1 - kept), placeOf(target)];
});

/** What may take the focus over: no tab that would open something else, nothing that is there for fingers alone. */
const control = [
  "a[href], [type=checkbox], [type=radio]",
  ":is(button, [tabindex]):not([aria-selected=false], [aria-hidden=true])",
].join(", ");

const takesFocus = (element: HTMLElement) =>
  element.isConnected && element.checkVisibility() && !element.matches(":disabled");

/** No text field unless a key asks for it: it would bring up the phone's keyboard. */
const find = ({ element, around }: Place, sought = control): HTMLElement | undefined => {
  // What is only busy gets the focus back from `useSending`.
  if (takesFocus(element) || (element.isConnected && element.closest("[inert], [aria-busy=true]")))
    return element;
  for (const { box, position } of around) {
    if (!box.isConnected || !box.checkVisibility()) continue;
    // The whole page has changed: the focus begins anew at its top.
    const page = [...box.querySelectorAll<HTMLElement>("main")].find(takesFocus);
    if (page) return page;
    const successor = box.children[position] ?? box.lastElementChild;
    const near = [successor, box].flatMap((one) =>
      one ? [one, ...one.querySelectorAll(sought)].filter((inner) => inner.matches(sought)) : [],
    ) as HTMLElement[];
    const next = near.find(takesFocus);
    if (next) return next;
  }
};

/**
 * Remembers where the focus is, or was last. What it returns finds the element again; where that is gone, such as a
 * deleted message, it finds what stands in its place.
 */
export const rememberFocus = () => {
  const before = [...places].reverse();
  return (): HTMLElement | undefined => {
    for (const place of before) {
      const found = find(place);
      if (found) return found;
    }
  };
};

/** Called once a button is busy, and thereby without the focus. The result gives it back, unless it is elsewhere. */
export const keepFocus = () => {
  const element = places.at(-1)?.element;
  if (element?.ariaBusy !== "true") return;
  return () => {
    if (document.activeElement === document.body) element.focus({ preventScroll: true });
  };
};

let tabbed = false;
addEventListener("keyup", () => {
  tabbed = false;
});
// Browsers scroll only to what is wholly out of sight, so a button that shows only its edge would have the focus
// unseen. Caught on the way down: a carousel, which moves itself to what has the focus, has to find the page at rest.
addEventListener(
  "focus",
  ({ target }) => {
    if (tabbed && target instanceof HTMLElement)
      target.scrollIntoView({ block: "nearest", inline: "nearest" });
  },
  true,
);

// When what had the focus is gone and nothing else took it, Tab would begin at the page's top: it goes on from there.
addEventListener("keydown", (event) => {
  tabbed = event.key === "Tab";
  const last = places.at(-1);
  if (event.key !== "Tab" || document.activeElement !== document.body || last?.element.checkVisibility())
    return;
  const next = last && find(last, `${control}, input, textarea`);
  if (!next) return;
  event.preventDefault();
  next.focus();
});
