// Runs after `npm run build`: a client without a configuration database only works with the demo site.
import { loadEnv } from "vite";
import { project } from "./prepare.mjs";

if (!loadEnv("production", project).VITE_CONFIG_URL) {
  console.warn(
    'Warning: VITE_CONFIG_URL is not set. Players of a real site will only see "Connection Error".',
  );
}
