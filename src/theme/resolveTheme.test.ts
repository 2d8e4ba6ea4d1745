/*
 * Checks which stylesheets and images a template and a theme ID lead to. No template data is
 * mocked here, so a change to `templates.json` can break these expectations too. The first two
 * tables call `resolveTheme` alone, while the later tests use `findImages`, which passes the
 * resolved theme on to `themeImages`.
 */
import { expect, test } from "vitest";
import { themeImages } from "./images";
import { resolveTheme } from "./resolveTheme";

// The order of the joined files matters, because later stylesheets override earlier ones. Theme 18
// of `tarvel` borrows its file from `yurel`. Theme 1 of `solnik` falls back to 0, which must not
// count as a missing fallback. `constructor` exists on every plain object, so it would pass for a
// template if inherited keys were accepted.
test.each([
  ["template yurel, theme 7", "common/theme-7.css, yurel/theme-7.css", "theme-7.css", "yurel", "7"],
  [
    'template yurel, theme "theme_7"',
    "common/theme-7.css, yurel/theme-7.css",
    "theme-7.css",
    "yurel",
    "theme_7",
  ],
  ["template yurel, no theme", "common/theme-2.css, yurel/theme-2.css", "theme-2.css", "yurel", undefined],
  [
    "unknown template nobody, theme 7",
    "common/theme-7.css, tarvel/theme-7.css",
    "theme-7.css",
    "nobody",
    "7",
  ],
  ["unknown template Yurel, theme 7", "common/theme-7.css, tarvel/theme-7.css", "theme-7.css", "Yurel", "7"],
  [
    "unknown template constructor, theme 7",
    "common/theme-7.css, tarvel/theme-7.css",
    "theme-7.css",
    "constructor",
    "7",
  ],
  ["no template, theme 7", "common/theme-7.css, tarvel/theme-7.css", "theme-7.css", undefined, "7"],
  ["template tarvel, theme 18", "common/theme-18.css, yurel/theme-18.css", "theme-18.css", "tarvel", "18"],
  [
    "template tobrin, unknown theme 77",
    "common/theme-21.css, tobrin/theme-21.css",
    "theme-21.css",
    "tobrin",
    "77",
  ],
  [
    "template solnik, unknown theme 1",
    "common/theme-0.css, solnik/theme-0.css",
    "theme-0.css",
    "solnik",
    "1",
  ],
  ["template pelvar, theme 17", "common/theme-17.css, pelvar/theme-17.css", "theme-13.css", "pelvar", "17"],
  ["template ludren, theme 99", "ludren/theme-99.css", "theme-13.css", "ludren", "99"],
  ["template fennic, theme 33", "fennic/theme-33.css", "theme-33.css", "fennic", "33"],
])(
  '%s: the client loads "%s", and the site\'s HTML uses "%s"',
  (_, files, siteStylesheet, template, theme) => {
    const resolved = resolveTheme(template, theme);
    expect(resolved?.files.join(", ")).toBe(files);
    expect(resolved?.siteStylesheet).toBe(siteStylesheet);
  },
);

test.each([
  ["the template belmot has neither the theme 7 nor a default theme", "belmot", "7"],
  ["no theme is set, and the template harpel has no default theme", "harpel", undefined],
])("if %s, `resolveTheme` returns `undefined`", (_, template, theme) => {
  expect(resolveTheme(template, theme)).toBeUndefined();
});

const files = "https://files.example";
const findImages = (template: string, theme: number, staticBase: string) => {
  const resolved = resolveTheme(template, theme);
  // Drops the pairs without an image, for which `applyTheme` removes the property. An unresolved
  // theme gives `undefined`, so tests that expect `{}` can't pass just because the theme is
  // missing.
  const images = resolved && themeImages(resolved, staticBase).filter(([, value]) => value);
  return images && Object.fromEntries(images);
};

/**
 * The image number can differ from the theme ID: theme 9 uses `t7.png`.
 */
const ludrenTitle = `${files}/assets/imgs/ludrengaming/theme-title-bg-img-t`;

test.each([
  ["mastiv", 20, { "--top-image-url": `${files}/images/mastiv/mav-top-theme-2.jpg?v=0.1` }],
  ["mastiv", 28, { "--top-image-url": `${files}/images/mastiv/mav-top-theme-11.jpg?v=0.1` }],
  ["ludren", 0, { "--title-background-image-url": `${ludrenTitle}0.png` }],
  ["ludren", 9, { "--title-background-image-url": `${ludrenTitle}7.png` }],
  [
    "quendo",
    32,
    {
      "--page-background-image": `${files}/images/demo-32-body-bg.jpg`,
      "--header-bar-image": `${files}/images/demo-32-body-bg.jpg`,
    },
  ],
])("template %s, theme %i: `themeImages` returns the image URLs", (template, theme, pictures) => {
  expect(findImages(template, theme, files)).toEqual(
    Object.fromEntries(Object.entries(pictures).map(([name, url]) => [name, `url("${url}")`])),
  );
});

test("template ludren, theme 24: `themeImages` returns no images", () => {
  expect(findImages("ludren", 24, files)).toEqual({});
});

// The first URL can be parsed but has a scheme that isn't for web files, the second can't be
// parsed at all.
test.each(["javascript:alert(1)//", "https://["])(
  "`themeImages` returns no images for the invalid base URL %j",
  (staticBase) => {
    expect(findImages("bramo", 19, staticBase)).toEqual({});
  },
);

// The quote has to become `%22`, or it would end the CSS string. The bracket may stay, because it
// has no meaning inside quotes.
test("`themeImages` escapes quotes in the base URL, so that it can't add other CSS", () => {
  expect(findImages("bramo", 19, 'https://files.example/a") url("b')).toEqual({
    "--page-background-image": 'url("https://files.example/a%22)%20url(%22b/images/demo-19-body-bg.jpg")',
  });
});
