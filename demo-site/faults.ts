import type { Settings } from "./settings.ts";

const aWhile = 5_000;

export const wait = (time = aWhile) => new Promise((resolve) => setTimeout(resolve, time));

/** Whether a setting, such as "deposits_store,getBal", names the back office's path in this address. */
export const isPathIn = (paths: string, address: string) => {
  const path = new URL(address).pathname.replace("/site/api/", "");
  return path !== "" && paths.split(",").includes(path);
};

/** The same reply with another status or content. */
const changed = (reply: Response, status: number, content: BodyInit | null, type = "application/json") => {
  const headers = new Headers(reply.headers);
  headers.set("Content-Type", type);
  headers.delete("Content-Length");
  return new Response(content, { status, headers });
};

/**
 * Holds up requests to the back office, and spoils its answers, as networks do and whoever stands between: what was asked
 * for has been done all the same, but for what a limiter turns away. `undefined`: the line is cut. Settings but `delay` name
 * paths, as "deposits_store,getBal".
 */
export const withFaults = async (
  { delay, late, slow, garbage, bare, lost, created, cutOff, limited }: Settings,
  address: string,
  answer: () => Response | Promise<Response>,
): Promise<Response | undefined> => {
  const isIn = (paths: string) => isPathIn(paths, address);
  if (isIn(limited)) return new Response("<h1>429 Too Many Requests</h1>", { status: 429 });
  if (isIn(late)) await wait();
  const reply = await answer();
  if (isIn(slow)) await wait();
  // What changes the site isn't part of it.
  if (new URL(address).pathname !== "/site/demo") await wait(Number(delay));
  if (isIn(lost)) return undefined;
  if (isIn(bare)) return new Response(JSON.stringify({ ...(await reply.json()), data: undefined }), reply);
  if (isIn(garbage)) return changed(reply, 200, "<!doctype html><h1>Bad Gateway</h1>", "text/html");
  if (isIn(cutOff)) return changed(reply, 504, '{"message":"Endpoint request timed out"}');
  if (isIn(created) && reply.status === 200) return changed(reply, 201, await reply.text());
  return reply;
};
