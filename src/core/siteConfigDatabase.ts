import { type HttpReply, sendRequest } from "~/platform/http";
import { NoConnection, RequestFailure } from "./api/failures";
import { object, text } from "./records/read";
import { settings } from "./settings";

/** A start that hangs is to say so soon, and these replies are short. */
const timeout = 15_000;

const get = async (address: string): Promise<HttpReply> => {
  try {
    return await sendRequest({ method: "GET", address, timeout });
  } catch {
    throw new NoConnection();
  }
};

/** Some databases answer only a signed-in client: an anonymous one will do. */
const signInAnonymously = async () => {
  const reply = await sendRequest({
    method: "POST",
    address: `${settings.identityUrl}accounts:signUp?key=${encodeURIComponent(settings.identityKey)}`,
    headers: { "Content-Type": "application/json" },
    json: { returnSecureToken: true },
    timeout,
  }).catch(() => {
    throw new NoConnection();
  });
  const token = text(object(parse(reply.body))?.idToken);
  if (!token) throw new RequestFailure("Failed to load data!", reply.status);
  return token;
};

const parse = (body: string): unknown => {
  try {
    return JSON.parse(body);
  } catch {
    return undefined;
  }
};

/** The value of one node, nothing when there is none. */
const readNode = async (path: string): Promise<unknown> => {
  const address = `${settings.configUrl}${path}.json`;
  let reply = await get(address);
  if (reply.status === 401 || reply.status === 403) {
    reply = await get(`${address}?auth=${encodeURIComponent(await signInAnonymously())}`);
  }
  if (reply.status !== 200) throw new RequestFailure("Failed to load data!", reply.status);
  return parse(reply.body) ?? undefined;
};

/** The second part of the package identifier names the site: app.demo.client is "demo". */
const siteKey = () => settings.appId.split(".")[1] ?? settings.appId;

/** The site's node, or the one that the site points to. */
export const readSiteNode = async (): Promise<unknown> => {
  const key = siteKey();
  const node = await readNode(`update/${encodeURIComponent(key.trim())}`);
  if (node !== undefined) return node;
  const other = text(await readNode(`config/${encodeURIComponent(key)}`))?.trim();
  return other ? readNode(`update/${encodeURIComponent(other)}`) : undefined;
};
