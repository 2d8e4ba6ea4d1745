// Runs after `npm run build`.
import { loadEnv } from "vite";
import { project } from "./prepare.mjs";

if (!loadEnv("production", project).VITE_CONFIG_URL) {
  console.warn(
    'Warning: VITE_CONFIG_URL is not set, so this build only works with the demo site. Players will only see "Connection Error".',
  );
}
