/** What every start needs at once. React DOM and all components come behind it. */
export const startFiles = /\/(ahead|start|react|rolldown-runtime)-[^/]*\.(js|css)$/;

/**
 * Orders the start's scripts and stylesheet with the page, but lets none hold up the page's own splash:
 * `src/ahead.ts` runs them.
 * @returns {import("vite").Plugin}
 */
export const preloadStart = () => ({
  name: "order-client",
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
