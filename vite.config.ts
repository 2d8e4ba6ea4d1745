import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import type { Plugin } from "vite";
import { defineConfig } from "vitest/config";
import { buildSettings } from "./demo-site/buildSettings.ts";
import { demoSite } from "./demo-site/plugin.ts";
import { proxyToSite } from "./demo-site/proxy.ts";
import project from "./package.json" with { type: "json" };
import { preloadStart } from "./scripts/preloadStart.mjs";
import { retryImports } from "./scripts/retryImports.mjs";
import { splitIcons } from "./scripts/splitIcons.mjs";
import { themeBoxes } from "./scripts/themeBoxes.mjs";
import { themeFiles } from "./scripts/themeFiles.mjs";
import { warnWithoutSite } from "./scripts/warnWithoutSite.mjs";

const site = process.env.SITE;

/** Disables an endpoint with which anybody in the same network could open files in the editor of this machine. */
const disableOpenInEditor: Plugin = {
  name: "disable-open-in-editor",
  configureServer: ({ middlewares }) => {
    middlewares.use("/__open-in-editor", (_, response) => void response.writeHead(404).end());
  },
};

export default defineConfig(({ mode }) => ({
  plugins: [
    react(),
    themeBoxes(),
    themeFiles(),
    splitIcons(),
    preloadStart(),
    retryImports(),
    disableOpenInEditor,
    warnWithoutSite(),
    mode === "test" ? [] : site ? proxyToSite(site) : demoSite(),
  ],
  define: { __APP_VERSION__: JSON.stringify(project.version), ...buildSettings(mode) },
  resolve: { alias: { "~": fileURLToPath(new URL("./src", import.meta.url)) } },
  build: {
    assetsInlineLimit: 2048,
    // Fewer files load faster on slow networks, so modules that are needed together share a chunk. Each group includes
    // its dependencies, except those in groups of higher priority.
    rolldownOptions: {
      input: { ahead: "index.html", start: "src/main.ts" },
      output: {
        codeSplitting: {
          groups: [
            // The entry point `src/ahead.ts`, kept small because it runs first.
            { name: "ahead", test: /index\.html/, priority: 9 },
            { name: "react", test: /node_modules\/react\/|rolldown.runtime/, priority: 9 },
            { name: "reactDom", test: /node_modules\/(react-dom|scheduler)\//, priority: 9 },
            { name: "start", tags: ["$initial"], priority: 8 },
            { name: "client", test: /showClient/, priority: 7 },
            { name: "home", test: /HomePage/, priority: 7 },
            { name: "balance", test: /BalanceBar/, priority: 6 },
            { name: "sections", test: /homeSections/, priority: 5 },
            { name: "tabs", test: /tabbedSections/, priority: 5 },
            {
              name: "dialogs",
              test: /SideMenu|AccountPanel|ContactChannels|controls\/(dialogs|outside\/HtmlContent)/,
              priority: 4,
            },
            { name: "fields", test: /controls\/fields/, priority: 3 },
            { name: "account", test: /ProfileScreen/, priority: 2 },
            { name: "funds", test: /FundsPage|DepositScreen/, priority: 1 },
            { name: "icons", test: /icon:/, minShareCount: 2 },
          ],
        },
      },
    },
  },
  server: {
    fs: {
      // With `--host`, other devices in the network can read the project's files. This list protects secrets: Vite's
      // defaults, and files of the Android project.
      deny: [
        ".env",
        ".env.*",
        "*.{crt,pem,key,p12,pfx,cer,der,jks,keystore,properties}",
        ".npmrc",
        ".yarnrc.yml",
        "**/.git/**",
        "google-services.json",
        // Gradle files may contain signing passwords.
        "*.gradle",
      ],
    },
    // Prevents a page that opened the client from navigating the client's tab. Login pop-ups can still message the
    // client.
    headers: { "Cross-Origin-Opener-Policy": "same-origin-allow-popups" },
  },
  // Disabled, because CORS adds "Vary: Origin". With this header, browsers wouldn't use prefetched files for imports.
  preview: { cors: false },
  test: {
    include: ["src/**/*.test.{ts,tsx}", "demo-site/**/*.test.ts"],
    environment: "happy-dom",
    setupFiles: ["./src/testing/setup.ts"],
    css: false,
    // Timeout in milliseconds, long enough for a slow machine.
    testTimeout: 30_000,
  },
}));
