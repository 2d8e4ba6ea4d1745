/**
 * On iPhones, the keyboard covers the page without making it smaller, so content behind the keyboard can't be scrolled
 * into view. `--keyboard` adds the keyboard's height as padding, so that the button below a form can be reached.
 */
export function makeRoomForKeyboard(): void {
  const { visualViewport: viewport } = window;
  // Only iPhones and iPads have `navigator.standalone`.
  if (!viewport || !("standalone" in navigator)) return;
  const page = document.documentElement;
  let keyboardHeight = 0;
  viewport.addEventListener("resize", () => {
    const previousHeight = keyboardHeight;
    // Safari's toolbars also make the viewport smaller, so check whether the player is typing.
    const isTyping = document.activeElement?.matches("input, textarea");
    keyboardHeight = isTyping
      ? Math.max(0, Math.round(page.clientHeight - viewport.height * viewport.scale))
      : 0;
    page.style.setProperty("--keyboard", `${keyboardHeight}px`);
    // Safari has scrolled the page up to the field and doesn't scroll it back.
    if (previousHeight > 0 && keyboardHeight === 0) scrollTo(0, 0);
  });
}
