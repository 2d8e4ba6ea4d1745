let named = 0;
let waiting: MutationObserver | undefined;

/** Names what has come by its heading: otherwise those who don't see it hear only that something is there. */
export const nameByHeading = (box: HTMLElement): boolean => {
  const heading = box.querySelector("h1, h2");
  if (!heading) return false;
  heading.id ||= `heading-${++named}`;
  box.setAttribute("aria-labelledby", heading.id);
  return true;
};

/** Brings the focus to what has just come. If its heading is still being loaded, the name follows later. */
export const focusByHeading = (box: HTMLElement): void => {
  waiting?.disconnect();
  if (!nameByHeading(box)) {
    waiting = new MutationObserver(() => {
      if (document.activeElement !== box) waiting?.disconnect();
      else if (nameByHeading(box)) focusByHeading(box);
    });
    waiting.observe(box, { childList: true, subtree: true });
  }
  // A new name is read out only when the focus comes anew.
  box.blur();
  box.focus({ preventScroll: true });
};
