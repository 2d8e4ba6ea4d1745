/** Files that are needed first. React DOM and all components load after them. */
export const startFiles = /\/(ahead|start|react|rolldown-runtime)-[^/]*\.(js|css)$/;

/**
 * Adds preload links for the startup scripts and the stylesheet to `index.html`. The scripts don't delay the splash
 * screen, because `src/ahead.ts` runs them later.
 * @returns {import("vite").Plugin}
 */
export const preloadStart = () => ({
  name: "preload-start",
  apply: "build",
  transformIndexHtml: {
    order: "post",
    handler: (_, { bundle = {} }) =>
      Object.keys(bundle)
        .filter((file) => startFiles.test(file) && !file.includes("/ahead-"))
        .map((file) => ({
          tag: "link",
          attrs: {
            rel: "preload",
            as: file.endsWith(".js") ? "script" : "style",
            crossorigin: true,
            href: `/${file}`,
          },
          injectTo: "head",
        })),
  },
});
