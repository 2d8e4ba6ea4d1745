/** Some programs put hard blanks between all words, and then lines break inside words. "5 times" stays together. */
export const softBlanks = (text: string): string =>
  text.replace(/[^ \t\r\n]{30,}/g, (run) => run.replaceAll("\u00a0", " "));

const isSolid = (colour: string | undefined) => !!colour && !/(^rgba.*,|\/) 0(\.[0-4]\d*)?\)$/.test(colour);

/** Whether letters are clear: then their ground shows through, such as a golden gradient. Black is "rgb(0, 0, 0)". */
const isClear = (colour: string) => /(^rgba.*,|\/) 0\)$/.test(colour);

/** The colour behind an element's text; of a gradient the first one. */
const groundOf = ({ backgroundColor, backgroundImage }: CSSStyleDeclaration) =>
  [backgroundColor, /rgba?\([^()]*\)/.exec(backgroundImage)?.[0]].find(isSolid);

/**
 * What people paste brings the colours and the width of the paper that it was written on. Its colours are kept as
 * far as they can be read here, by the rule of `readable`; what is wider than the place gives up its width.
 */
export const adaptPastedStyles = (body: HTMLElement, place: Element): void => {
  const { color: usual } = getComputedStyle(place);
  const room = place.clientWidth;
  const own = new Set<Element | null>();
  const elements = [body, ...body.querySelectorAll<HTMLElement>("*")].map((element) => {
    const look = getComputedStyle(element);
    const ground = groundOf(look);
    // What stands in a coloured element may name the same colour once more.
    const coloured = ground || look.color !== usual || own.has(element.parentElement);
    if (coloured) own.add(element);
    const wide = room > 0 && element.offsetWidth > room && !element.matches("table");
    const pictured = !ground && look.backgroundImage.includes("url(");
    return { element, ground, pictured, colour: coloured && !isClear(look.color) && look.color, wide };
  });
  for (const { element, ground, pictured, colour, wide } of elements) {
    const set = (name: string, value: string) => element.style.setProperty(name, value, "important");
    if (colour) {
      element.classList.add("readable");
      set("--text", colour);
      set("color", "var(--readable-color, var(--text))");
    }
    if (ground) set("--background", ground);
    // Upon a picture of the text's own, colours stay as they are.
    if (ground || pictured) set("--min-contrast", pictured ? "0" : "20");
    if (wide) {
      set("width", "auto");
      set("min-width", "0");
    }
  }
};
