/**
 * Orders the client's script and stylesheet with the page, but lets neither hold up the page's own splash:
 * `src/ahead.ts` runs them.
 * @returns {import("vite").Plugin}
 */
export const orderClient = () => ({
  name: "order-client",
  apply: "build",
  transformIndexHtml: {
    order: "post",
    handler: (_, { bundle = {} }) =>
      Object.keys(bundle)
        .filter((file) => /\/(start|rolldown-runtime)-[^/]*\.(js|css)$/.test(file))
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
