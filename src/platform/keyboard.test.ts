/*
 * Puts a fake viewport in place before `makeRoomForKeyboard` reads it, then plays one typing
 * session by changing the height, dispatching `resize` and reading back `--keyboard`.
 */
import { expect, test, vi } from "vitest";
import { makeRoomForKeyboard } from "./keyboard";

test("on an iPhone, `--keyboard` is set to the keyboard's height, and the page scrolls to the top when the keyboard closes", () => {
  const viewport = Object.assign(new EventTarget(), { height: 700, scale: 1 });
  const scroll = vi.fn();
  vi.stubGlobal("visualViewport", viewport);
  vi.stubGlobal("scrollTo", scroll);
  Object.assign(navigator, { standalone: false });
  vi.spyOn(document.documentElement, "clientHeight", "get").mockReturnValue(740);
  makeRoomForKeyboard();
  const keyboardHeightAt = (height: number) => {
    viewport.height = height;
    viewport.dispatchEvent(new Event("resize"));
    return document.documentElement.style.getPropertyValue("--keyboard");
  };
  const field = document.body.appendChild(document.createElement("input"));
  expect(keyboardHeightAt(690)).toBe("0px");
  field.focus();
  // With the field focused, 740 - 400 * 1 gives 340. Without focus, the 50 pixels missing at a
  // height of 690 count as toolbars and give 0.
  expect(keyboardHeightAt(400)).toBe("340px");
  expect(scroll).not.toHaveBeenCalled();
  field.blur();
  expect(keyboardHeightAt(690)).toBe("0px");
  expect(scroll).toHaveBeenCalledWith(0, 0);
});
