import { CapacitorHttp, type HttpResponse } from "@capacitor/core";
import type { HttpReply, HttpRequest } from "./http";

/** Sends by Android's own client: no CORS, and a cookie jar that outlives the page. */
export async function sendNatively(request: HttpRequest, timeout: number): Promise<HttpReply> {
  const headers = Object.fromEntries(new Headers(request.headers));
  // A web view goes on from there: some pages know their visitor by it.
  if (request.manualRedirect) headers["user-agent"] = navigator.userAgent;
  try {
    const response = await CapacitorHttp.request({
      method: request.method,
      url: request.address,
      // A server may have several addresses, which are tried in turn: one that leads nowhere must leave time for the
      // next, or the request would go out when the player has long been told that it failed. Only whole numbers are
      // taken.
      connectTimeout: Math.ceil(Math.min(timeout / 2, 10_000)),
      readTimeout: timeout,
      responseType: "text",
      disableRedirects: request.manualRedirect,
      ...(await nativeBody(request, headers)),
      headers,
    });
    const body = bodyText(response.data, headerIn(response, "content-type"));
    const place = request.manualRedirect && headerIn(response, "location");
    if (!place) return { status: response.status, body };
    const { protocol, href } = new URL(place, request.address);
    return { status: response.status, body, redirectTo: /^https?:$/.test(protocol) ? href : "" };
  } catch (error) {
    const reply = replyInError(error);
    if (reply) return reply;
    throw error;
  }
}

/** Names of headers come as the server has written them. */
const headerIn = ({ headers = {} }: Partial<HttpResponse>, name: string): string | undefined =>
  Object.entries(headers).find(([key]) => key.toLowerCase() === name)?.[1];

/** Android's client writes no body at all without a content type, and takes a form only in this shape. */
async function nativeBody(request: HttpRequest, headers: Record<string, string>) {
  if (request.json !== undefined) {
    headers["content-type"] = "application/json";
    return { data: JSON.stringify(request.json) };
  }
  if (request.form) {
    headers["content-type"] = "multipart/form-data";
    const data = await Promise.all(Object.entries(request.form).map(formEntry));
    return { data, dataType: "formData" as const };
  }
  if (request.text !== undefined) {
    headers["content-type"] ??= "text/plain;charset=UTF-8";
    return { data: request.text };
  }
  return {};
}

async function formEntry([name, value]: [string, string | Blob]) {
  const key = headerText(name);
  if (typeof value === "string") return { key, type: "string", value };
  return {
    key,
    type: "base64File",
    value: await base64(value),
    fileName: headerText(value instanceof File ? value.name : "blob"),
    contentType: value.type || "application/octet-stream",
  };
}

/** Names go out as they are, one byte a character: so escape what ends them, and write UTF-8 by hand. */
function headerText(name: string): string {
  const escaped = name.replace(/["\r\n]/g, (sign) => encodeURIComponent(sign));
  return Array.from(new TextEncoder().encode(escaped), (byte) => String.fromCharCode(byte)).join("");
}

function base64(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^[^,]*,/, ""));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}

/** JSON arrives decoded when its header says so; a JSON text then comes without its quotes. */
function bodyText(data: unknown, type: string | undefined): string {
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

/** A bare number too big for 32 bits reaches us as an error. */
function replyInError(error: unknown): HttpReply | undefined {
  const { code, message } = error as { code?: string; message?: string };
  const digits = code === "NumberFormatException" && message?.match(/"\s*(-?\d+)\s*"/)?.[1];
  return digits ? { status: 200, body: digits } : undefined;
}
