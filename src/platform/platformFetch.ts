import { isAndroidApp } from "./device";
import type { HttpRequest, RawResponse } from "./http";

/** Sends a request with the browser's or Android's HTTP client. Use `sendRequest` instead, which handles timeouts. */
export const platformFetch = async (
  request: HttpRequest,
  timeout: number,
  signal: AbortSignal,
): Promise<RawResponse> => {
  if (!isAndroidApp) return sendByFetch(request, signal);
  const { sendNatively } = await import("./nativeHttp");
  return sendNatively(request, timeout);
};

async function sendByFetch(request: HttpRequest, signal: AbortSignal): Promise<RawResponse> {
  const headers = new Headers(request.headers);
  let body: BodyInit | undefined = request.text;
  if (request.json !== undefined) {
    headers.set("content-type", "application/json");
    body = JSON.stringify(request.json);
  } else if (request.form) {
    // The browser sets this header itself, because it contains the boundary between the fields.
    headers.delete("content-type");
    const form = new FormData();
    for (const [name, value] of Object.entries(request.form)) form.append(name, value);
    body = form;
  }
  const response = await fetch(request.url, {
    method: request.method,
    headers,
    body,
    signal,
    credentials: "same-origin",
    // Doesn't follow redirects to other servers. The target's URL may be single-use, so the client must not request the
    // URL before the player opens it.
    mode: request.manualRedirect ? "same-origin" : undefined,
    // Browsers cache some responses permanently, such as a 410, and a player's data must not be stored on disk.
    cache: "no-store",
  });
  return { status: response.status, body: await response.text() };
}
