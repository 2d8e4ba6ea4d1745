/** An element that had the focus, and where it stood: in each box around it, after so many others. */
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

// No text field: it would bring up the phone's keyboard.
const control = "a[href], button, [type=checkbox], [type=radio], [tabindex]";

const takesFocus = (element: HTMLElement) =>
  element.isConnected && element.checkVisibility() && !element.matches(":disabled");

const find = ({ element, around }: Place): HTMLElement | undefined => {
  // What is only busy gets it back from `useSending`.
  if (takesFocus(element) || (element.isConnected && element.closest("[inert], [aria-busy=true]")))
    return element;
  for (const { box, position } of around) {
    if (!box.isConnected || !box.checkVisibility()) continue;
    const successor = box.children[position] ?? box.lastElementChild;
    const near = [successor, box].flatMap((one) =>
      one ? [one, ...one.querySelectorAll(control)].filter((inner) => inner.matches(control)) : [],
    ) as HTMLElement[];
    const next = near.find(takesFocus);
    if (next) return next;
  }
};

/**
 * Remembers where the focus is, or was last. What it returns finds the element again; where that is gone, a deleted
 * message say, what stands in its place.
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
