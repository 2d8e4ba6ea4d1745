let headingCount = 0;
let headingObserver: MutationObserver | undefined;

/** Uses the heading as the accessible name, which screen readers announce. Returns `false` without a heading. */
export const labelByHeading = (element: HTMLElement): boolean => {
  const heading = element.querySelector("h1, h2");
  if (!heading) return false;
  heading.id ||= `heading-${++headingCount}`;
  element.setAttribute("aria-labelledby", heading.id);
  return true;
};

/** Moves the focus to new content. If its heading is still loading, the accessible name is added later. */
export const focusContent = (element: HTMLElement): void => {
  headingObserver?.disconnect();
  if (!labelByHeading(element)) {
    headingObserver = new MutationObserver(() => {
      if (document.activeElement !== element) headingObserver?.disconnect();
      else if (labelByHeading(element)) focusContent(element);
    });
    headingObserver.observe(element, { childList: true, subtree: true });
  }
  // Screen readers only announce a new name when the element gets the focus again.
  element.blur();
  element.focus({ preventScroll: true });
};
