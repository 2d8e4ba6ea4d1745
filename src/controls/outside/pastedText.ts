/**
 * Replaces non-breaking spaces with normal spaces. Some editors put non-breaking spaces between all words, and lines
 * would then break inside words. Only runs of 30 or more characters without a normal space are changed, so a single
 * non-breaking space, as in "5 times", stays.
 */
export const replaceNonBreakingSpaces = (text: string): string =>
  text.replace(/[^ \t\r\n]{30,}/g, (run) => run.replaceAll("\u00a0", " "));

const isMostlyOpaque = (colour: string | undefined) =>
  !!colour && !/(^rgba.*,|\/) 0(\.[0-4]\d*)?\)$/.test(colour);

/**
 * Whether a text colour is transparent, so that the text shows its background, such as a gold gradient. "rgb(0, 0, 0)"
 * is black, not transparent.
 */
const isTransparent = (colour: string) => /(^rgba.*,|\/) 0\)$/.test(colour);

/** The colour behind an element's text. For a gradient, the first colour. */
const backgroundOf = ({ backgroundColor, backgroundImage }: CSSStyleDeclaration) =>
  [backgroundColor, /rgba?\([^()]*\)/.exec(backgroundImage)?.[0]].find(isMostlyOpaque);

/**
 * Adapts the styles of text that was copied from another page. Its colours are kept as far as they are legible here, as
 * defined by `readable`. Elements that are too wide, except tables, lose their width.
 */
export const adaptPastedStyles = (body: HTMLElement, container: Element): void => {
  const { color: defaultColor } = getComputedStyle(container);
  const availableWidth = container.clientWidth;
  const colouredElements = new Set<Element | null>();
  const elements = [body, ...body.querySelectorAll<HTMLElement>("*")].map((element) => {
    const style = getComputedStyle(element);
    const background = backgroundOf(style);
    // A child of a coloured element may set the same colour again, so it counts as coloured, too.
    const isColoured =
      background || style.color !== defaultColor || colouredElements.has(element.parentElement);
    if (isColoured) colouredElements.add(element);
    const isTooWide = availableWidth > 0 && element.offsetWidth > availableWidth && !element.matches("table");
    const hasBackgroundImage = !background && style.backgroundImage.includes("url(");
    return {
      element,
      background,
      hasBackgroundImage,
      colour: isColoured && !isTransparent(style.color) && style.color,
      isTooWide,
    };
  });
  for (const { element, background, hasBackgroundImage, colour, isTooWide } of elements) {
    const set = (name: string, value: string) => element.style.setProperty(name, value, "important");
    if (colour) {
      element.classList.add("readable");
      set("--text", colour);
      set("color", "var(--readable-color, var(--text))");
    }
    if (background) set("--background", background);
    // Text on a background image keeps its colour.
    if (background || hasBackgroundImage) set("--min-contrast", hasBackgroundImage ? "0" : "20");
    if (isTooWide) {
      set("width", "auto");
      set("min-width", "0");
    }
  }
};
