import type { Settings } from "./settings.ts";

const aWhile = 5_000;

const wait = (time = aWhile) => new Promise((resolve) => setTimeout(resolve, time));

/**
 * Holds up requests to the back office, and spoils its answers, as networks do: what was asked for has been done all
 * the same. `undefined`: the line is cut. Settings but `delay` name paths, as "deposits_store,getBal".
 */
export const withFaults = async (
  { delay, late, slow, garbage, bare, lost }: Settings,
  address: string,
  answer: () => Response | Promise<Response>,
): Promise<Response | undefined> => {
  const path = new URL(address).pathname.replace("/site/api/", "");
  const isIn = (paths: string) => path !== "" && paths.split(",").includes(path);
  if (isIn(late)) await wait();
  const reply = await answer();
  if (isIn(slow)) await wait();
  // What changes the site isn't part of it.
  if (path !== "/site/demo") await wait(Number(delay));
  if (isIn(lost)) return undefined;
  if (isIn(bare)) return new Response(JSON.stringify({ ...(await reply.json()), data: undefined }), reply);
  if (!isIn(garbage)) return reply;
  const headers = new Headers(reply.headers);
  headers.set("Content-Type", "text/html");
  headers.delete("Content-Length");
  return new Response("<!doctype html><h1>Bad Gateway</h1>", { status: 200, headers });
};
