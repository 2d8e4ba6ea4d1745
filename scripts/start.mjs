// npm start: the client with a site behind it.
//   SITE=http://host:port   another site in place of the demo site
//   TEMPLATE=yurel THEME=7  look of the demo site
//   -- --host               also for phones in the same network
//   -- --port 4999          at this port
import { parseArgs } from "node:util";
import { giveUp, prepare, project } from "./prepare.mjs";

const readOptions = () => {
  try {
    return parseArgs({ options: { host: { type: "boolean" }, port: { type: "string" } } }).values;
  } catch (error) {
    return giveUp(error.message);
  }
};
const { host, port } = readOptions();
if (port && !/^\d+$/.test(port)) giveUp(`--port is to be a number; it is "${port}".`);

prepare();

const { SITE } = process.env;
if (SITE && !/^https?:\/\/[^/]+\/?$/.test(SITE)) {
  giveUp(`SITE is to be an address like http://host:port; it is "${SITE}".`);
}

const { createServer } = await import("vite");
const server = await createServer({
  root: project,
  // Without a port Vite takes the first free one.
  server: { host: host ?? "127.0.0.1", port: port && Number(port), strictPort: port !== undefined },
});
await server.listen().catch((error) => giveUp(error.message));

const { local, network } = server.resolvedUrls;
const lines = [...local, ...network].map((address) => ["Client", address]);
if (SITE) lines.push(["Site", SITE]);
else {
  lines.push(["Player", "demo, password demo1234"], ["Demo site", `${local[0]}site/demo changes it`]);
}
console.log(`\n${lines.map(([name, value]) => `  ${name.padEnd(10)} ${value}`).join("\n")}\n`);
