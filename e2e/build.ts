import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "vite";

/** All journeys share one build: the one that CLIENT_BUILD names, else a fresh one of their own. */
export default async function setup() {
  if (process.env.CLIENT_BUILD) return;
  const outDir = mkdtempSync(join(tmpdir(), "client-build-"));
  process.env.CLIENT_BUILD = outDir;
  // Vitest's own value would give React's development build.
  const { NODE_ENV } = process.env;
  process.env.NODE_ENV = "production";
  await build({ mode: "test", logLevel: "warn", build: { outDir, emptyOutDir: true } });
  process.env.NODE_ENV = NODE_ENV;
  return () => rmSync(outDir, { recursive: true, force: true });
}
