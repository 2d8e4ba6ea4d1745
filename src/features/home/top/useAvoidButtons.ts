import { type RefObject, useEffect, useState } from "react";

type Span = { top: number; bottom: number };

/** The place nearest to `wanted` where something of this size lies on nothing; `wanted` itself when there is none. */
export const freePlace = (wanted: number, size: number, room: number, taken: Span[]): number => {
  const isFree = (top: number) =>
    top >= 0 && top + size <= room && taken.every((span) => span.bottom <= top || span.top >= top + size);
  const places = [wanted, ...taken.flatMap(({ top, bottom }) => [top - size, bottom])].filter(isFree);
  return places.sort((a, b) => Math.abs(a - wanted) - Math.abs(b - wanted))[0] ?? wanted;
};

/** The box makes way for buttons as small as this. Of a larger one, such as a game's tile, enough is left to tap. */
const smallButton = 80;

const buttonsUnder = (box: HTMLElement, page: HTMLElement): Span[] => {
  const { left, right } = box.getBoundingClientRect();
  const { top: start } = page.getBoundingClientRect();
  return [...page.querySelectorAll("button, a")].flatMap((button) => {
    const place = button.getBoundingClientRect();
    const covered = place.left < right && place.right > left && !box.contains(button);
    return covered && place.width > 0 && Math.min(place.width, place.height) <= smallButton
      ? { top: place.top - start, bottom: place.bottom - start }
      : [];
  });
};

/** How far a box that floats in the middle of its page goes up or down, whenever the page has come to rest, to lie on no button. */
export const useAvoidButtons = (box: RefObject<HTMLElement | null>, goesAside: boolean): number => {
  const [aside, setAside] = useState(0);
  useEffect(() => {
    const element = box.current;
    const page = element?.closest("main");
    if (!element || !page || !goesAside) return;
    const look = () => {
      const { offsetHeight: size } = element;
      // The box itself may still be moving, the layer around it isn't: so its place is reckoned from there.
      const layer = element.offsetParent?.getBoundingClientRect().top ?? 0;
      const wanted = layer + element.offsetTop - page.getBoundingClientRect().top;
      setAside(freePlace(wanted, size, page.clientHeight, buttonsUnder(element, page)) - wanted);
    };
    let timer: ReturnType<typeof setTimeout>;
    const lookSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(look, 150);
    };
    const growth = new ResizeObserver(lookSoon);
    for (const part of [page, ...page.children]) growth.observe(part);
    page.addEventListener("scroll", lookSoon, { passive: true });
    return () => {
      clearTimeout(timer);
      growth.disconnect();
      page.removeEventListener("scroll", lookSoon);
    };
  }, [box, goesAside]);
  return goesAside ? aside : 0;
};
