import { isAndroidApp } from "./device";
import type { HttpReply, HttpRequest } from "./http";

/** Puts a request on the line: `sendRequest` watches over it. */
export const platformFetch = async (
  request: HttpRequest,
  timeout: number,
  signal: AbortSignal,
): Promise<HttpReply> => {
  if (!isAndroidApp) return sendByFetch(request, signal);
  const { sendNatively } = await import("./nativeHttp");
  return sendNatively(request, timeout);
};

async function sendByFetch(request: HttpRequest, signal: AbortSignal): Promise<HttpReply> {
  const headers = new Headers(request.headers);
  let body: BodyInit | undefined = request.text;
  if (request.json !== undefined) {
    headers.set("content-type", "application/json");
    body = JSON.stringify(request.json);
  } else if (request.form) {
    // The browser writes this header itself: only it knows the boundary between the fields.
    headers.delete("content-type");
    const form = new FormData();
    for (const [name, value] of Object.entries(request.form)) form.append(name, value);
    body = form;
  }
  const response = await fetch(request.address, {
    method: request.method,
    headers,
    body,
    signal,
    credentials: "same-origin",
    // Where it leads is for the player: it may be good for one look.
    mode: request.manualRedirect ? "same-origin" : undefined,
    // Browsers keep some answers for ever, "gone" among them; and a player's data belongs on no disk.
    cache: "no-store",
  });
  return { status: response.status, body: await response.text() };
}
