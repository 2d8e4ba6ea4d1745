import { fileURLToPath } from "node:url";
import { defineConfig } from "vitest/config";

export default defineConfig({
  root: fileURLToPath(new URL("..", import.meta.url)),
  test: {
    include: ["e2e/**/*.journey.ts"],
    globalSetup: "./e2e/build.ts",
    // High, because a test with many steps takes a long time on a slow machine. Each step also has its own timeout.
    testTimeout: 300_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
    // A very slow machine can make a test fail once, but a real error makes it fail twice. The report lists each retry.
    retry: 1,
    // Leaves half of the cores free, because each test also runs a server and a browser.
    maxWorkers: "50%",
  },
});
