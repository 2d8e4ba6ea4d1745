let named = 0;

/** Brings the focus to what has just come. Whoever doesn't see it hears its heading, not only that it is there. */
export const focusByHeading = (box: HTMLElement): void => {
  const heading = box.querySelector("h1, h2");
  if (heading) {
    heading.id ||= `heading-${++named}`;
    box.setAttribute("aria-labelledby", heading.id);
  }
  box.focus({ preventScroll: true });
};
