import { startFiles } from "./preloadStart.mjs";

/**
 * A browser never asks again for a module that it once failed to get, nor for one whose preload failed: a single lost
 * file would keep a page from opening until the next start. So all files of an import are fetched first, which may
 * fail, also for want of an answer, and be tried again. The import then finds them in the browser's cache; a web page
 * that was kept there in place of a file (a network may have wanted a login) is thrown out.
 *
 * React and the frame are left to the browser, which has no cache in private windows and would load them twice: without
 * them `index.html` loads everything anew.
 */
export const retryImports = () => ({
  name: "steady-imports",
  apply: "build",
  config: () => ({
    build: {
      modulePreload: {
        polyfill: false,
        // Also a file that needs no other; never those that the page itself has ordered.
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
      const place = "const link = document.createElement";
      if (!code.includes(place)) this.error("Vite loads modules in another way now");
      const get = `const get = async (cache) => {
        const reply = await fetch(dep.href, { cache, signal: AbortSignal.timeout(60_000) });
        await reply.arrayBuffer();
        return reply.ok && /javascript/.test(reply.headers.get("content-type"));
      };
      if (!isCss && !/\\/(client|reactDom)-/.test(dep.href)) return (async () => {
        if (!(await get("default")) && !(await get("reload"))) throw new Error("No script at " + dep.href);
      })();`;
      return { code: code.replace(place, `${get}\n${place}`), map: null };
    },
  },
});
