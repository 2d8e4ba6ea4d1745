/* Replaces the rule in `readable.css` for browsers that can't calculate colours: Chrome up to 118 and Safari up to
   17. Other browsers don't load this file. */

type Colour = { parts: number[]; alpha: number };

/** Contains `undefined` for values that this browser doesn't accept as colours. */
const parsedColours = new Map<string, Colour | undefined>();

/** Parses computed colours: "rgb(1, 2, 3)", "rgba(1, 2, 3, 0.5)" or "color(srgb 0.1 0.2 0.3 / 0.5)". */
const parseColour = (colour: string): Colour => {
  const [red = 0, green = 0, blue = 0, alpha = 1] = (colour.match(/-?\d[\d.e-]*/g) ?? []).map(Number);
  const maximum = colour.startsWith("color(") ? 1 : 255;
  return { parts: [red / maximum, green / maximum, blue / maximum], alpha };
};

/** Parses all new colours together, because each `getComputedStyle` may recalculate the styles of the whole page. */
const parseNewColours = (values: string[]) => {
  const unknown = [...new Set(values)].filter((value) => !parsedColours.has(value));
  if (unknown.length === 0) return;
  const probes = document.createElement("div");
  probes.hidden = true;
  for (const value of unknown) {
    const probe = document.createElement("i");
    probe.style.color = value;
    probes.append(probe);
  }
  document.body.append(probes);
  for (const [index, value] of unknown.entries()) {
    const probe = probes.children[index] as HTMLElement;
    parsedColours.set(value, probe.style.color ? parseColour(getComputedStyle(probe).color) : undefined);
  }
  probes.remove();
};

/** Returns a value from 0 (black) to 100 (white). */
const getLightness = ({ parts }: Colour) => {
  const [red = 0, green = 0, blue = 0] = parts.map((part) =>
    part > 0.04045 ? ((part + 0.055) / 1.055) ** 2.4 : part / 12.92,
  );
  const luminance = 0.2126 * red + 0.7152 * green + 0.0722 * blue;
  return luminance > 0.008856 ? 116 * Math.cbrt(luminance) - 16 : luminance * 903.3;
};

const names = ["--text", "--background", "--parent-background", "--page-background", "--min-contrast"];

/** Returns the colour that is painted behind an element. For a gradient, this is its first colour. */
const findBackground = (element: Element | null): string => {
  if (!element) return "";
  const { backgroundColor, backgroundImage } = getComputedStyle(element);
  const background = /(rgb|color)\([^()]*\)/.exec(`${backgroundImage} ${backgroundColor}`)?.[0];
  return background ?? findBackground(element.parentElement);
};

/** Returns a text colour that is readable on the background, or an empty string if the current colour is readable. */
const findReadableColour = ([text, ...backgrounds]: string[], minContrast: number): string => {
  const colour = parsedColours.get(text ?? "");
  const visibleBackground = backgrounds
    .map((background) => parsedColours.get(background))
    .find((background) => background && background.alpha > 0.5);
  if (
    !colour ||
    !visibleBackground ||
    Math.abs(getLightness(colour) - getLightness(visibleBackground)) >= minContrast * 2
  )
    return "";
  const whiteShare = getLightness(visibleBackground) < 50 ? 0.9 : 0;
  return `rgb(${colour.parts.map((part) => Math.round((whiteShare + part * 0.1) * 255)).join(" ")})`;
};

let roots: (Document | ShadowRoot)[] = [];

const updateColours = () => {
  roots = roots.filter(({ isConnected }) => isConnected);
  const elements = roots.flatMap((root) => [...root.querySelectorAll<HTMLElement>(".readable")]);
  const styles = elements.map((element) => {
    const style = getComputedStyle(element);
    const [text = "", background = "", parentBackground = "", pageBackground = "", minContrast = ""] =
      names.map((name) => style.getPropertyValue(name).trim());
    // These browsers can't calculate a background from other colours, so the painted colour is used instead.
    const values = [
      text,
      /\(\s*from\s/.test(background) ? findBackground(element) : background,
      parentBackground,
      pageBackground,
    ];
    return { element, values, minContrast: Number(minContrast || 20) };
  });
  parseNewColours(styles.flatMap(({ values }) => values));
  for (const { element, values, minContrast } of styles) {
    const colour = findReadableColour(values, minContrast);
    if (colour !== element.style.getPropertyValue("--readable-color"))
      element.style.setProperty("--readable-color", colour);
  }
  // Ignores the changes that this function has made.
  observer.takeRecords();
};

let isScheduled = false;

/** Waits, because a lobby changes in every frame while the player scrolls. */
const scheduleUpdate = () => {
  if (isScheduled) return;
  isScheduled = true;
  setTimeout(() => {
    isScheduled = false;
    updateColours();
  }, 100);
};

/**
 * Ignores changes of `style`, because lists and carousels change it while they move. Colours change with classes and
 * states.
 */
const observer = new MutationObserver((changes) => {
  if (changes.some(({ attributeName }) => attributeName !== "style")) scheduleUpdate();
});

const observeRoot = (root: Document | ShadowRoot) => {
  roots.push(root);
  observer.observe(root, { subtree: true, childList: true, attributes: true });
};

/** Observes the whole page, including the site's HTML in shadow roots. */
export const keepTextReadable = () => {
  const { attachShadow } = Element.prototype;
  Element.prototype.attachShadow = function (options) {
    const root = attachShadow.call(this, options);
    observeRoot(root);
    return root;
  };
  observeRoot(document);
  scheduleUpdate();
};
