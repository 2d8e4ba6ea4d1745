/**
 * An iPhone lays its keyboard over the page and leaves the page as high as it was: what lies below the keyboard can't
 * be scrolled into view. So whatever scrolls gets as much more room at its end, `--keyboard`, and the button below a
 * form can be reached.
 */
export function makeRoomForKeyboard(): void {
  const { visualViewport: seen } = window;
  // Only iPhones have this mark.
  if (!seen || !("standalone" in navigator)) return;
  const page = document.documentElement;
  let room = 0;
  seen.addEventListener("resize", () => {
    const before = room;
    // Safari's own bars make the view lower, too.
    const isTyping = document.activeElement?.matches("input, textarea");
    room = isTyping ? Math.max(0, Math.round(page.clientHeight - seen.height * seen.scale)) : 0;
    page.style.setProperty("--keyboard", `${room}px`);
    // Safari has moved the page up to the field, and leaves it there.
    if (before > 0 && room === 0) scrollTo(0, 0);
  });
}
