import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

const prefix = "\0icon:";

/**
 * Material's icons are a single module, and the start would carry those of all pages. In a build each icon is a module
 * of its own.
 * @returns {import("vite").Plugin}
 */
export function singleIcons() {
  const all = readFileSync(fileURLToPath(import.meta.resolve("react-icons/md")), "utf8");
  return {
    name: "single-icons",
    apply: "build",
    transform: {
      filter: { code: "react-icons/md" },
      handler: (code) => ({
        code: code.replace(/import\s*\{([^}]+)\}\s*from\s*"react-icons\/md"/g, (_, names) =>
          names
            .split(",")
            .map((name) => name.trim())
            .filter(Boolean)
            .map((name) => `import { ${name} } from "${prefix}${name}"`)
            .join("; "),
        ),
        map: null,
      }),
    },
    resolveId: (id) => (id.startsWith(prefix) ? id : undefined),
    load(id) {
      if (!id.startsWith(prefix)) return;
      const start = all.indexOf(`export function ${id.slice(prefix.length)} `);
      if (start < 0) this.error(`There is no icon ${id.slice(prefix.length)}`);
      return `import { GenIcon } from "react-icons";\n${all.slice(start, all.indexOf("\n}", start) + 2)}`;
    },
  };
}
