import { CapacitorHttp, type HttpResponse } from "@capacitor/core";
import type { HttpRequest, RawResponse } from "./http";

/** Sends a request with Android's HTTP client. CORS doesn't apply to it, and its cookie jar holds the session. */
export async function sendNatively(request: HttpRequest, timeout: number): Promise<RawResponse> {
  const headers = Object.fromEntries(new Headers(request.headers));
  // Sends the web view's user agent, because the in-app browser opens the redirect's target, and some pages expect the
  // same user agent for both requests.
  if (request.manualRedirect) headers["user-agent"] = navigator.userAgent;
  try {
    const response = await CapacitorHttp.request({
      method: request.method,
      url: request.url,
      // Leaves time to try a second IP address if the host's first address doesn't respond. Otherwise, the request
      // could still be sent after the player was told that it failed. The timeout must be an integer.
      connectTimeout: Math.ceil(Math.min(timeout / 2, 10_000)),
      readTimeout: timeout,
      responseType: "text",
      disableRedirects: request.manualRedirect,
      ...(await toNativeBody(request, headers)),
      headers,
    });
    const body = restoreBodyText(response.data, getHeader(response, "content-type"));
    const redirectTarget = request.manualRedirect && getHeader(response, "location");
    if (!redirectTarget) return { status: response.status, body };
    const { protocol, href } = new URL(redirectTarget, request.url);
    return { status: response.status, body, redirectTo: /^https?:$/.test(protocol) ? href : "" };
  } catch (error) {
    const response = parseResponseFromError(error);
    if (response) return response;
    throw error;
  }
}

/** Ignores case, because header names have the capitalisation that the server uses. */
const getHeader = ({ headers = {} }: Partial<HttpResponse>, name: string): string | undefined =>
  Object.entries(headers).find(([key]) => key.toLowerCase() === name)?.[1];

/**
 * Converts the request's data to the format that Android's client needs. Also sets the content type, because the client
 * sends no body without it.
 */
async function toNativeBody(request: HttpRequest, headers: Record<string, string>) {
  if (request.json !== undefined) {
    headers["content-type"] = "application/json";
    return { data: JSON.stringify(request.json) };
  }
  if (request.form) {
    headers["content-type"] = "multipart/form-data";
    const data = await Promise.all(Object.entries(request.form).map(toFormEntry));
    return { data, dataType: "formData" as const };
  }
  if (request.text !== undefined) {
    headers["content-type"] ??= "text/plain;charset=UTF-8";
    return { data: request.text };
  }
  return {};
}

async function toFormEntry([name, value]: [string, string | Blob]) {
  const key = encodeFieldName(name);
  if (typeof value === "string") return { key, type: "string", value };
  return {
    key,
    type: "base64File",
    value: await toBase64(value),
    fileName: encodeFieldName(value instanceof File ? value.name : "blob"),
    contentType: value.type || "application/octet-stream",
  };
}

/**
 * Android's HTTP client writes field and file names without escaping and with one byte per character. So this escapes
 * quotes and line breaks, and encodes the name as UTF-8.
 */
function encodeFieldName(name: string): string {
  const escaped = name.replace(/["\r\n]/g, (character) => encodeURIComponent(character));
  return Array.from(new TextEncoder().encode(escaped), (byte) => String.fromCharCode(byte)).join("");
}

function toBase64(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^[^,]*,/, ""));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}

/** Restores the original body. Capacitor parses JSON responses, so a JSON string arrives without its quotes. */
function restoreBodyText(data: unknown, type: string | undefined): string {
  if (data === undefined) return "";
  if (typeof data !== "string") return JSON.stringify(data);
  if (!data || !type?.includes("json")) return data;
  const quoted = `"${data}"`;
  try {
    JSON.parse(quoted);
    return quoted;
  } catch {
    return data;
  }
}

/**
 * Reads the response from Capacitor's error. Capacitor throws it if the body is just a number that doesn't fit into 32
 * bits.
 */
function parseResponseFromError(error: unknown): RawResponse | undefined {
  const { code, message } = error as { code?: string; message?: string };
  const digits = code === "NumberFormatException" && message?.match(/"\s*(-?\d+)\s*"/)?.[1];
  return digits ? { status: 200, body: digits } : undefined;
}
