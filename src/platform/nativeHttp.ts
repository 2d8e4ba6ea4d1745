import { CapacitorHttp } from "@capacitor/core";
import type { HttpReply, HttpRequest } from "./http";

/** Sends by Android's own client: no CORS, and a cookie jar that outlives the page. */
export async function sendNatively(request: HttpRequest, timeout: number): Promise<HttpReply> {
  const headers = Object.fromEntries(new Headers(request.headers));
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
      ...(await nativeBody(request, headers)),
      headers,
    });
    return { status: response.status, body: bodyText(response.data, response.headers) };
  } catch (error) {
    const reply = replyInError(request, error);
    if (reply) return reply;
    throw error;
  }
}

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
function bodyText(data: unknown, headers: Record<string, string> | undefined): string {
  if (data === undefined) return "";
  if (typeof data !== "string") return JSON.stringify(data);
  const type = Object.entries(headers ?? {}).find(([name]) => name.toLowerCase() === "content-type")?.[1];
  if (!data || !type?.includes("json")) return data;
  const quoted = `"${data}"`;
  try {
    JSON.parse(quoted);
    return quoted;
  } catch {
    return data;
  }
}

/** Two replies reach us as errors: a bare number too big for 32 bits, and a refused HEAD request. */
function replyInError(request: HttpRequest, error: unknown): HttpReply | undefined {
  const { code, message } = error as { code?: string; message?: string };
  if (code === "NumberFormatException") {
    const digits = message?.match(/"\s*(-?\d+)\s*"/)?.[1];
    if (digits) return { status: 200, body: digits };
  }
  if (code === "FileNotFoundException" && request.method === "HEAD") return { status: 404, body: "" };
  return undefined;
}
