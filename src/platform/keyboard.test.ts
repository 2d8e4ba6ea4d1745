import { expect, test, vi } from "vitest";
import { makeRoomForKeyboard } from "./keyboard";

test("while an iPhone's keyboard lies over the page there is room for it, and then the page is back at its top", () => {
  const seen = Object.assign(new EventTarget(), { height: 700, scale: 1 });
  const scroll = vi.fn();
  vi.stubGlobal("visualViewport", seen);
  vi.stubGlobal("scrollTo", scroll);
  Object.assign(navigator, { standalone: false });
  vi.spyOn(document.documentElement, "clientHeight", "get").mockReturnValue(740);
  makeRoomForKeyboard();
  const roomAt = (height: number) => {
    seen.height = height;
    seen.dispatchEvent(new Event("resize"));
    return document.documentElement.style.getPropertyValue("--keyboard");
  };
  const field = document.body.appendChild(document.createElement("input"));
  expect(roomAt(690)).toBe("0px");
  field.focus();
  expect(roomAt(400)).toBe("340px");
  expect(scroll).not.toHaveBeenCalled();
  field.blur();
  expect(roomAt(690)).toBe("0px");
  expect(scroll).toHaveBeenCalledWith(0, 0);
});
