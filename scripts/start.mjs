// npm start: serves the client together with the demo site.
//   SITE=http://host:port   use another site instead of the demo site
//   TEMPLATE=yurel THEME=7  template and theme of the demo site
//   -- --host               accept connections from other devices, such as phones
//   -- --port 4999          port to listen on
import { parseArgs } from "node:util";
import { exitWithError, prepare, project } from "./prepare.mjs";

const readOptions = () => {
  try {
    return parseArgs({ options: { host: { type: "boolean" }, port: { type: "string" } } }).values;
  } catch (error) {
    return exitWithError(error.message);
  }
};
const { host, port } = readOptions();
if (port && !/^\d+$/.test(port)) exitWithError(`--port must be a number, not "${port}".`);

prepare();

const { SITE } = process.env;
if (SITE && !/^https?:\/\/[^/]+\/?$/.test(SITE)) {
  exitWithError(`SITE must be a URL like http://host:port, not "${SITE}".`);
}

const { createServer } = await import("vite");
const server = await createServer({
  root: project,
  // Without `--port`, Vite uses the first free port.
  server: { host: host ?? "127.0.0.1", port: port && Number(port), strictPort: port !== undefined },
});
await server.listen().catch((error) => exitWithError(error.message));

const { local, network } = server.resolvedUrls;
const rows = [...local, ...network].map((address) => ["Client", address]);
if (SITE) rows.push(["Site", SITE]);
else {
  rows.push(["Player", "demo, password demo1234"], ["Demo site", `settings at ${local[0]}site/demo`]);
}
console.log(`\n${rows.map(([name, value]) => `  ${name.padEnd(10)} ${value}`).join("\n")}\n`);
