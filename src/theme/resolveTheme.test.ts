import { expect, test } from "vitest";
import { themeImages } from "./images";
import { resolveTheme } from "./resolveTheme";

test.each([
  ["yurel", "7", "common/theme-7.css yurel/theme-7.css", "theme-7.css"],
  ["yurel", "theme_7", "common/theme-7.css yurel/theme-7.css", "theme-7.css"],
  ["yurel", undefined, "common/theme-2.css yurel/theme-2.css", "theme-2.css"],
  ["nobody", "7", "common/theme-7.css tarvel/theme-7.css", "theme-7.css"],
  ["Yurel", "7", "common/theme-7.css tarvel/theme-7.css", "theme-7.css"],
  ["constructor", "7", "common/theme-7.css tarvel/theme-7.css", "theme-7.css"],
  [undefined, "7", "common/theme-7.css tarvel/theme-7.css", "theme-7.css"],
  ["tarvel", "18", "common/theme-18.css yurel/theme-18.css", "theme-18.css"],
  ["tobrin", "77", "common/theme-21.css tobrin/theme-21.css", "theme-21.css"],
  ["solnik", "1", "common/theme-0.css solnik/theme-0.css", "theme-0.css"],
  ["pelvar", "17", "common/theme-17.css pelvar/theme-17.css", "theme-13.css"],
  ["ludren", "99", "ludren/theme-99.css", "theme-13.css"],
  ["fennic", "33", "fennic/theme-33.css", "theme-33.css"],
])(
  "template %s, theme %s: files %s, stylesheet for the site's HTML %s",
  (template, theme, files, sheetName) => {
    const resolved = resolveTheme(template, theme);
    expect(resolved?.files.join(" ")).toBe(files);
    expect(resolved?.siteStylesheet).toBe(sheetName);
  },
);

test.each([
  ["belmot", "7"],
  ["harpel", undefined],
])("template %s, theme %s: finds neither this theme nor a fallback", (template, theme) => {
  expect(resolveTheme(template, theme)).toBeUndefined();
});

const files = "https://files.example";
const findImages = (template: string, theme: number, staticBase: string) => {
  const resolved = resolveTheme(template, theme);
  const images = resolved && themeImages(resolved, staticBase).filter(([, value]) => value);
  return images && Object.fromEntries(images);
};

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
])("template %s, theme %i: sets the URLs of its images", (template, theme, pictures) => {
  expect(findImages(template, theme, files)).toEqual(
    Object.fromEntries(Object.entries(pictures).map(([name, url]) => [name, `url("${url}")`])),
  );
});

test("template ludren, theme 24: sets no images", () => {
  expect(findImages("ludren", 24, files)).toEqual({});
});

test.each(["javascript:alert(1)//", "https://["])("sets no images if their base URL is %j", (staticBase) => {
  expect(findImages("bramo", 19, staticBase)).toEqual({});
});

test("escapes quotes in the base URL of images, so that it can't add other CSS", () => {
  expect(findImages("bramo", 19, 'https://files.example/a") url("b')).toEqual({
    "--page-background-image": 'url("https://files.example/a%22)%20url(%22b/images/demo-19-body-bg.jpg")',
  });
});
