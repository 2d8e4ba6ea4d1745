/*
 * The rule of `readable.css` for browsers that can't reckon with colours: Chrome up to 118, Safari up to 17. Only
 * these load this file.
 */

type Colour = { parts: number[]; alpha: number };

/** `undefined`: no colour, or one that this browser doesn't know. */
const colours = new Map<string, Colour | undefined>();

/** "rgb(1, 2, 3)", "rgba(1, 2, 3, 0.5)" or "color(srgb 0.1 0.2 0.3 / 0.5)". */
const readColour = (shown: string): Colour => {
  const [red = 0, green = 0, blue = 0, alpha = 1] = (shown.match(/-?\d[\d.e-]*/g) ?? []).map(Number);
  const whole = shown.startsWith("color(") ? 1 : 255;
  return { parts: [red / whole, green / whole, blue / whole], alpha };
};

/** Learns all new colours at once: each look at a style may make the browser work out the whole page. */
const learn = (values: string[]) => {
  const unknown = [...new Set(values)].filter((value) => !colours.has(value));
  if (unknown.length === 0) return;
  const probes = document.createElement("div");
  probes.hidden = true;
  for (const value of unknown) {
    const probe = document.createElement("i");
    probe.style.color = value;
    probes.append(probe);
  }
  document.body.append(probes);
  for (const [place, value] of unknown.entries()) {
    const probe = probes.children[place] as HTMLElement;
    colours.set(value, probe.style.color ? readColour(getComputedStyle(probe).color) : undefined);
  }
  probes.remove();
};

/** From 0, black, to 100. */
const lightness = ({ parts }: Colour) => {
  const [red = 0, green = 0, blue = 0] = parts.map((part) =>
    part > 0.04045 ? ((part + 0.055) / 1.055) ** 2.4 : part / 12.92,
  );
  const light = 0.2126 * red + 0.7152 * green + 0.0722 * blue;
  return light > 0.008856 ? 116 * Math.cbrt(light) - 16 : light * 903.3;
};

const names = ["--text", "--background", "--parent-background", "--page-background", "--min-contrast"];

/** The colour that is painted under an element; of a gradient the first one. */
const paintedUnder = (element: Element | null): string => {
  if (!element) return "";
  const { backgroundColor, backgroundImage } = getComputedStyle(element);
  const painted = /(rgb|color)\([^()]*\)/.exec(`${backgroundImage} ${backgroundColor}`)?.[0];
  return painted ?? paintedUnder(element.parentElement);
};

/** The colour that keeps the text apart from its ground; none where its own does. */
const draw = ([text, ...grounds]: string[], apart: number): string => {
  const colour = colours.get(text ?? "");
  const seen = grounds.map((ground) => colours.get(ground)).find((ground) => ground && ground.alpha > 0.5);
  if (!colour || !seen || Math.abs(lightness(colour) - lightness(seen)) >= apart * 2) return "";
  const away = lightness(seen) < 50 ? 0.9 : 0;
  return `rgb(${colour.parts.map((part) => Math.round((away + part * 0.1) * 255)).join(" ")})`;
};

let roots: (Document | ShadowRoot)[] = [];

const keepReadable = () => {
  roots = roots.filter(({ isConnected }) => isConnected);
  const elements = roots.flatMap((root) => [...root.querySelectorAll<HTMLElement>(".readable")]);
  const wishes = elements.map((element) => {
    const style = getComputedStyle(element);
    const [text = "", ground = "", behind = "", page = "", apart = ""] = names.map((name) =>
      style.getPropertyValue(name).trim(),
    );
    // Some grounds are computed from other colours, which these browsers can't do: then what is painted there counts.
    const values = [text, /\(\s*from\s/.test(ground) ? paintedUnder(element) : ground, behind, page];
    return { element, values, apart: Number(apart || 20) };
  });
  learn(wishes.flatMap(({ values }) => values));
  for (const { element, values, apart } of wishes) {
    const drawn = draw(values, apart);
    if (drawn !== element.style.getPropertyValue("--readable-color"))
      element.style.setProperty("--readable-color", drawn);
  }
  // Forgets the changes that this function has made itself.
  observer.takeRecords();
};

let waits = false;

/** Waits a moment, for a scrolled lobby changes with each frame. */
const soon = () => {
  if (waits) return;
  waits = true;
  setTimeout(() => {
    waits = false;
    keepReadable();
  }, 100);
};

/** Lists and carousels move by their `style`: colours come with a class or a state. */
const observer = new MutationObserver((changes) => {
  if (changes.some(({ attributeName }) => attributeName !== "style")) soon();
});

const watch = (root: Document | ShadowRoot) => {
  roots.push(root);
  observer.observe(root, { subtree: true, childList: true, attributes: true });
};

/** Watches the whole page for as long as it stands, HTML of the site included. */
export const watchColours = () => {
  const { attachShadow } = Element.prototype;
  Element.prototype.attachShadow = function (options) {
    const root = attachShadow.call(this, options);
    watch(root);
    return root;
  };
  watch(document);
  soon();
};
