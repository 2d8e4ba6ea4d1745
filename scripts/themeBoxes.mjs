/**
 * `@box --game-card-decoration;` in a stylesheet paints a box as the theme has it: fill, border, corners and shadow.
 * No plugin of PostCSS: files that a module composes from would go past it.
 * @returns {import("vite").Plugin}
 */
export const themeBoxes = () => ({
  name: "theme-boxes",
  transform: {
    filter: { id: /\.css$/, code: "@box " },
    handler: (css) =>
      css.replace(
        /@box (--[\w-]+)/g,
        "background: var($1); border: var($1-border); border-radius: var($1-radius); box-shadow: var($1-shadow)",
      ),
  },
});
