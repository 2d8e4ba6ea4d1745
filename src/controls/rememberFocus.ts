/**
 * An element that had the focus, with its ancestors. `index` is the position in `parent` of the child that is or
 * contains the element.
 */
type FocusPosition = { element: HTMLElement; ancestors: { parent: Element; index: number }[] };

const maxPositions = 5;
let recentPositions: FocusPosition[] = [];

const positionOf = (element: HTMLElement): FocusPosition => {
  const ancestors: FocusPosition["ancestors"] = [];
  for (let inner: Element = element; inner.parentElement; inner = inner.parentElement) {
    const parent = inner.parentElement;
    if (parent === document.body) break;
    ancestors.push({ parent, index: [...parent.children].indexOf(inner) });
  }
  return { element, ancestors };
};

addEventListener("focusin", ({ target }) => {
  if (target instanceof HTMLElement)
    recentPositions = [...recentPositions.slice(1 - maxPositions), positionOf(target)];
});

/**
 * Elements that can take over the focus. Excludes unselected tabs, because they lead to other content, and buttons with
 * `aria-hidden`, which are for touch only.
 */
const focusableSelector = [
  "a[href], [type=checkbox], [type=radio]",
  ":is(button, [tabindex]):not([aria-selected=false], [aria-hidden=true])",
].join(", ");

const canTakeFocus = (element: HTMLElement) =>
  element.isConnected && element.checkVisibility() && !element.matches(":disabled");

/**
 * Finds the element itself or its replacement. By default, text fields can't be replacements, because focusing them
 * opens the phone's keyboard.
 */
const findFocusTarget = (
  { element, ancestors }: FocusPosition,
  selector = focusableSelector,
): HTMLElement | undefined => {
  // A busy element can't take the focus yet, but is returned, too, because `useSingleTask` focuses it later.
  if (canTakeFocus(element) || (element.isConnected && element.closest("[inert], [aria-busy=true]")))
    return element;
  for (const { parent, index } of ancestors) {
    if (!parent.isConnected || !parent.checkVisibility()) continue;
    // The whole page has changed, so the focus starts at the top of the new page.
    const page = [...parent.querySelectorAll<HTMLElement>("main")].find(canTakeFocus);
    if (page) return page;
    const successor = parent.children[index] ?? parent.lastElementChild;
    const candidates = [successor, parent].flatMap((candidate) =>
      candidate
        ? [candidate, ...candidate.querySelectorAll(selector)].filter((inner) => inner.matches(selector))
        : [],
    ) as HTMLElement[];
    const next = candidates.find(canTakeFocus);
    if (next) return next;
  }
};

/**
 * Remembers the elements that had the focus last. The returned function finds the latest one or, if it has been
 * removed, the element in its place.
 */
export const rememberFocus = () => {
  const positions = [...recentPositions].reverse();
  return (): HTMLElement | undefined => {
    for (const position of positions) {
      const found = findFocusTarget(position);
      if (found) return found;
    }
  };
};

/**
 * Call this when a button becomes busy and loses the focus. The returned function gives the focus back to the button,
 * unless another element has the focus.
 */
export const prepareFocusRestore = () => {
  const element = recentPositions.at(-1)?.element;
  if (element?.ariaBusy !== "true") return;
  return () => {
    if (document.activeElement === document.body) element.focus({ preventScroll: true });
  };
};

let isTabPressed = false;
addEventListener("keyup", () => {
  isTabPressed = false;
});
// Scrolls to an element that has got the focus by Tab. Browsers don't scroll if one edge of the element is already
// visible. Uses the capture phase, so that the page has scrolled before a carousel moves to the focused slide.
addEventListener(
  "focus",
  ({ target }) => {
    if (isTabPressed && target instanceof HTMLElement)
      target.scrollIntoView({ block: "nearest", inline: "nearest" });
  },
  true,
);

// If the focused element was removed or hidden, Tab continues from its old position. By default, browsers would start
// at the top of the page.
addEventListener("keydown", (event) => {
  isTabPressed = event.key === "Tab";
  const last = recentPositions.at(-1);
  if (event.key !== "Tab" || document.activeElement !== document.body || last?.element.checkVisibility())
    return;
  const next = last && findFocusTarget(last, `${focusableSelector}, input, textarea`);
  if (!next) return;
  event.preventDefault();
  next.focus();
});
