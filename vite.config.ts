import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { demoSite } from "./demo-site/plugin.ts";
import { anotherSite } from "./demo-site/proxy.ts";
import project from "./package.json" with { type: "json" };
import { steadyImports } from "./scripts/steadyImports.mjs";
import { themeBoxes } from "./scripts/themeBoxes.mjs";
import { themeFiles } from "./scripts/themeFiles.mjs";

const site = process.env.SITE;

export default defineConfig(({ mode }) => ({
  plugins: [
    react(),
    themeBoxes(),
    themeFiles(),
    steadyImports(),
    mode === "test" ? [] : site ? anotherSite(site) : demoSite(),
  ],
  define: { __APP_VERSION__: JSON.stringify(project.version) },
  resolve: { alias: { "~": fileURLToPath(new URL("./src", import.meta.url)) } },
  build: {
    target: "es2022",
    assetsInlineLimit: 2048,
    // What the start needs comes in one piece, not in dozens; so does the first page.
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            { name: "start", tags: ["$initial"], priority: 1 },
            { name: "home", test: /HomePage/ },
          ],
        },
      },
    },
  },
  test: {
    include: ["src/**/*.test.{ts,tsx}", "demo-site/**/*.test.ts"],
    environment: "happy-dom",
    setupFiles: ["./src/testSetup.ts"],
    css: false,
    // A busy machine is no fault.
    testTimeout: 30_000,
  },
}));
