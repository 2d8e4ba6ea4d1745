import { startFiles } from "./preloadStart.mjs";

/**
 * Makes failed imports repeatable. Browsers don't request a module again after its download or preload has failed, so a
 * page with a lost file couldn't be opened until the client restarts. This plug-in therefore fetches all scripts before
 * the import. A fetch that fails or times out can be repeated. The import then finds the scripts in the browser's
 * cache. The cache may contain an HTML page instead of a script, for example a network's login page. In this case, the
 * script is fetched again.
 *
 * React DOM and the app shell are excluded, because private windows have no cache and would load them twice. If they
 * fail, `index.html` reloads everything.
 */
export const retryImports = () => ({
  name: "retry-imports",
  apply: "build",
  config: () => ({
    build: {
      modulePreload: {
        polyfill: false,
        // Includes the file itself if it has no dependencies. Excludes scripts that `index.html` preloads.
        resolveDependencies: (file, files) =>
          (files.length > 0 ? files : [file]).filter(
            (name) => !name.endsWith(".js") || !startFiles.test(name),
          ),
      },
    },
  }),
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      const insertionPoint = "const link = document.createElement";
      if (!code.includes(insertionPoint))
        this.error("Vite's preload helper has changed: adapt scripts/retryImports.mjs");
      const get = `const get = async (cache) => {
        const response = await fetch(dep.href, { cache, signal: AbortSignal.timeout(60_000) });
        await response.arrayBuffer();
        return response.ok && /javascript/.test(response.headers.get("content-type"));
      };
      if (!isCss && !/\\/(client|reactDom)-/.test(dep.href)) return (async () => {
        if (!(await get("default")) && !(await get("reload"))) throw new Error("No script at " + dep.href);
      })();`;
      return { code: code.replace(insertionPoint, `${get}\n${insertionPoint}`), map: null };
    },
  },
});
