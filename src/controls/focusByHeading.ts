let named = 0;
let waiting: MutationObserver | undefined;

/** Whoever doesn't see what has come hears its heading, not only that it is there. */
export const nameByHeading = (box: HTMLElement): boolean => {
  const heading = box.querySelector("h1, h2");
  if (!heading) return false;
  heading.id ||= `heading-${++named}`;
  box.setAttribute("aria-labelledby", heading.id);
  return true;
};

/** Brings the focus to what has just come. Some headings follow with what is still being loaded. */
export const focusByHeading = (box: HTMLElement): void => {
  waiting?.disconnect();
  if (!nameByHeading(box)) {
    waiting = new MutationObserver(() => {
      if (document.activeElement !== box) waiting?.disconnect();
      else if (nameByHeading(box)) focusByHeading(box);
    });
    waiting.observe(box, { childList: true, subtree: true });
  }
  // Of what has the focus already no new name is read out.
  box.blur();
  box.focus({ preventScroll: true });
};
