import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

const prefix = "\0icon:";

/**
 * Turns each Material icon into its own module. Without this plug-in, the first chunk would contain the icons of all
 * pages, because `react-icons/md` is a single module.
 * @returns {import("vite").Plugin}
 */
export function splitIcons() {
  const source = readFileSync(fileURLToPath(import.meta.resolve("react-icons/md")), "utf8");
  return {
    name: "split-icons",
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
      const start = source.indexOf(`export function ${id.slice(prefix.length)} `);
      if (start < 0) this.error(`react-icons/md has no icon ${id.slice(prefix.length)}`);
      return `import { GenIcon } from "react-icons";\n${source.slice(start, source.indexOf("\n}", start) + 2)}`;
    },
  };
}
