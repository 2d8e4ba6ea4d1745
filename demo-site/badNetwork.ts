import type { Settings } from "./settings.ts";

const defaultDelay = 5_000;

export const wait = (time = defaultDelay) => new Promise((resolve) => setTimeout(resolve, time));

/** Whether a setting such as "deposits_store,getBal" contains the back-office path of this URL. */
export const isListedPath = (paths: string, url: string) => {
  const path = new URL(url).pathname.replace("/site/api/", "");
  return path !== "" && paths.split(",").includes(path);
};

const changeResponse = (
  response: Response,
  status: number,
  content: BodyInit | null,
  type = "application/json",
) => {
  const headers = new Headers(response.headers);
  headers.set("Content-Type", type);
  headers.delete("Content-Length");
  return new Response(content, { status, headers });
};

/**
 * Delays requests and damages responses, like a bad network or proxy. The back office still processes the requests,
 * except those that the rate limiter blocks. All settings except `delay` are lists of paths.
 * Returns `undefined` if the connection should be lost.
 */
export const simulateBadNetwork = async (
  {
    delay,
    slowRequests,
    slowResponses,
    garbage,
    withoutData,
    lost,
    created,
    gatewayTimeout,
    limited,
  }: Settings,
  url: string,
  getResponse: () => Response | Promise<Response>,
): Promise<Response | undefined> => {
  const isListed = (paths: string) => isListedPath(paths, url);
  if (isListed(limited)) return new Response("<h1>429 Too Many Requests</h1>", { status: 429 });
  if (isListed(slowRequests)) await wait();
  const response = await getResponse();
  if (isListed(slowResponses)) await wait();
  // The page with the settings responds without this delay.
  if (new URL(url).pathname !== "/site/demo") await wait(Number(delay));
  if (isListed(lost)) return undefined;
  if (isListed(withoutData))
    return new Response(JSON.stringify({ ...(await response.json()), data: undefined }), response);
  if (isListed(garbage))
    return changeResponse(response, 200, "<!doctype html><h1>Bad Gateway</h1>", "text/html");
  if (isListed(gatewayTimeout))
    return changeResponse(response, 504, '{"message":"Endpoint request timed out"}');
  if (isListed(created) && response.status === 200)
    return changeResponse(response, 201, await response.text());
  return response;
};
