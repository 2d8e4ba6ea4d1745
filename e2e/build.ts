import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "vite";

/** All tests use the same build: the one in the folder CLIENT_BUILD, or a new one. */
export default async function setup() {
  if (process.env.CLIENT_BUILD) return;
  const outDir = mkdtempSync(join(tmpdir(), "client-build-"));
  process.env.CLIENT_BUILD = outDir;
  // Vitest sets NODE_ENV to "test", with which the build would contain React's development version.
  const { NODE_ENV } = process.env;
  process.env.NODE_ENV = "production";
  await build({ mode: "test", logLevel: "warn", build: { outDir, emptyOutDir: true } });
  process.env.NODE_ENV = NODE_ENV;
  return () => rmSync(outDir, { recursive: true, force: true });
}
