import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import type { Plugin } from "vite";
import { defineConfig } from "vitest/config";
import { buildSettings } from "./demo-site/buildSettings.ts";
import { demoSite } from "./demo-site/plugin.ts";
import { anotherSite } from "./demo-site/proxy.ts";
import project from "./package.json" with { type: "json" };
import { preloadStart } from "./scripts/preloadStart.mjs";
import { retryImports } from "./scripts/retryImports.mjs";
import { singleIcons } from "./scripts/singleIcons.mjs";
import { themeBoxes } from "./scripts/themeBoxes.mjs";
import { themeFiles } from "./scripts/themeFiles.mjs";

const site = process.env.SITE;

/** Vite opens any file on this machine in its editor, for everybody in the network who asks. */
const keepEditorShut: Plugin = {
  name: "keep-editor-shut",
  configureServer: ({ middlewares }) => {
    middlewares.use("/__open-in-editor", (_, response) => void response.writeHead(404).end());
  },
};

export default defineConfig(({ mode }) => ({
  plugins: [
    react(),
    themeBoxes(),
    themeFiles(),
    singleIcons(),
    preloadStart(),
    retryImports(),
    keepEditorShut,
    mode === "test" ? [] : site ? anotherSite(site) : demoSite(),
  ],
  define: { __APP_VERSION__: JSON.stringify(project.version), ...buildSettings(mode) },
  resolve: { alias: { "~": fileURLToPath(new URL("./src", import.meta.url)) } },
  build: {
    assetsInlineLimit: 2048,
    // Each file costs a bad network a wait. So what is needed together comes in one piece: each of these takes along
    // whatever it needs and none of higher priority has.
    rolldownOptions: {
      input: { ahead: "index.html", start: "src/main.ts" },
      output: {
        codeSplitting: {
          groups: [
            // `src/ahead.ts`: a small file that waits for no other.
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
      // Phones in the same network may read the project: not its secrets. Vite's own list, and what Android adds.
      deny: [
        ".env",
        ".env.*",
        "*.{crt,pem,key,p12,pfx,cer,der,jks,keystore,properties}",
        ".npmrc",
        ".yarnrc.yml",
        "**/.git/**",
        "google-services.json",
        // Signing passwords stand there.
        "*.gradle",
      ],
    },
    // Who has opened the client in a tab can't lead that tab elsewhere. A sign-in's window still answers the client.
    headers: { "Cross-Origin-Opener-Policy": "same-origin-allow-popups" },
  },
  // Its "Vary: Origin" would keep browsers from using a file again that was fetched before it was imported.
  preview: { cors: false },
  test: {
    include: ["src/**/*.test.{ts,tsx}", "demo-site/**/*.test.ts"],
    environment: "happy-dom",
    setupFiles: ["./src/testing/setup.ts"],
    css: false,
    // A busy machine is no fault.
    testTimeout: 30_000,
  },
}));
