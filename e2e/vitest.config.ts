import { fileURLToPath } from "node:url";
import { defineConfig } from "vitest/config";

export default defineConfig({
  root: fileURLToPath(new URL("..", import.meta.url)),
  test: {
    include: ["e2e/**/*.journey.ts"],
    globalSetup: "./e2e/build.ts",
    // Each step has a limit of its own: a busy machine takes long over many of them.
    testTimeout: 300_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
    // A machine that stalls for seconds can spoil a journey; what is broken fails twice. The report names each retry.
    retry: 1,
    // Each journey keeps a server and a browser busy besides itself.
    maxWorkers: "50%",
  },
});
