/**
 * Replaces declarations such as `@box --game-card-decoration;` in stylesheets with the theme's background, border,
 * radius and shadow. This isn't a PostCSS plug-in, because PostCSS plug-ins don't process files that CSS modules import
 * with `composes`.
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
