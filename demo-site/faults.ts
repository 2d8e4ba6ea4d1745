import type { Settings } from "./settings.ts";

const aWhile = 5_000;

/**
 * Holds up requests to the back office, and spoils its answers, as networks do: what was asked for has been done all
 * the same. `undefined`: the line is cut. Each setting names paths, as "deposits_store,getBal".
 */
export const withFaults = async (
  { late, slow, garbage, bare, lost }: Settings,
  address: string,
  answer: () => Response | Promise<Response>,
): Promise<Response | undefined> => {
  const path = new URL(address).pathname.replace("/site/api/", "");
  const isIn = (paths: string) => path !== "" && paths.split(",").includes(path);
  const wait = () => new Promise((resolve) => setTimeout(resolve, aWhile));
  if (isIn(late)) await wait();
  const reply = await answer();
  if (isIn(slow)) await wait();
  if (isIn(lost)) return undefined;
  if (isIn(bare)) return new Response(JSON.stringify({ ...(await reply.json()), data: undefined }), reply);
  if (!isIn(garbage)) return reply;
  const headers = new Headers(reply.headers);
  headers.set("Content-Type", "text/html");
  headers.delete("Content-Length");
  return new Response("<!doctype html><h1>Bad Gateway</h1>", { status: 200, headers });
};
