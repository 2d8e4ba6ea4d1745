import { type RefObject, useEffect, useState } from "react";

type Span = { top: number; bottom: number };

/**
 * Returns the position nearest to `preferred` at which an element of this size covers no `occupied` area, or
 * `preferred` if there is no such position.
 */
export const findFreePosition = (
  preferred: number,
  size: number,
  pageHeight: number,
  occupied: Span[],
): number => {
  const isFree = (top: number) =>
    top >= 0 &&
    top + size <= pageHeight &&
    occupied.every((span) => span.bottom <= top || span.top >= top + size);
  const positions = [preferred, ...occupied.flatMap(({ top, bottom }) => [top - size, bottom])].filter(
    isFree,
  );
  return positions.sort((a, b) => Math.abs(a - preferred) - Math.abs(b - preferred))[0] ?? preferred;
};

/**
 * Maximum size of buttons to avoid, in pixels. Larger buttons, such as game tiles, can still be tapped next to the
 * element.
 */
const smallButton = 80;

const findSmallButtonsInColumn = (box: HTMLElement, page: HTMLElement): Span[] => {
  const { left, right } = box.getBoundingClientRect();
  const { top: start } = page.getBoundingClientRect();
  return [...page.querySelectorAll("button, a")].flatMap((button) => {
    const rect = button.getBoundingClientRect();
    const covered = rect.left < right && rect.right > left && !box.contains(button);
    return covered && rect.width > 0 && Math.min(rect.width, rect.height) <= smallButton
      ? { top: rect.top - start, bottom: rect.bottom - start }
      : [];
  });
};

/**
 * Returns how many pixels a floating element has to move up or down to cover no small buttons. The result is updated
 * when the page has stopped scrolling or has changed its size.
 */
export const useAvoidButtons = (box: RefObject<HTMLElement | null>, enabled: boolean): number => {
  const [shift, setShift] = useState(0);
  useEffect(() => {
    const element = box.current;
    const page = element?.closest("main");
    if (!element || !page || !enabled) return;
    const updateShift = () => {
      const { offsetHeight: size } = element;
      // Calculated from the surrounding layer, because the element itself may still be moving.
      const layer = element.offsetParent?.getBoundingClientRect().top ?? 0;
      const preferred = layer + element.offsetTop - page.getBoundingClientRect().top;
      setShift(
        findFreePosition(preferred, size, page.clientHeight, findSmallButtonsInColumn(element, page)) -
          preferred,
      );
    };
    let timer: ReturnType<typeof setTimeout>;
    const scheduleUpdate = () => {
      clearTimeout(timer);
      timer = setTimeout(updateShift, 150);
    };
    const resizeObserver = new ResizeObserver(scheduleUpdate);
    for (const part of [page, ...page.children]) resizeObserver.observe(part);
    page.addEventListener("scroll", scheduleUpdate, { passive: true });
    return () => {
      clearTimeout(timer);
      resizeObserver.disconnect();
      page.removeEventListener("scroll", scheduleUpdate);
    };
  }, [box, enabled]);
  return enabled ? shift : 0;
};
