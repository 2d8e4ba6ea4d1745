import { type HttpReply, sendRequest } from "~/platform/http";
import { NoConnection, RequestFailure } from "./api/failures";
import { object, text } from "./records/read";
import { settings } from "./settings";
import { nodeAddress, siteKey, nodeTimeout as timeout } from "./siteNode";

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
const readNode = async (address: string): Promise<unknown> => {
  let reply = await get(address);
  if (reply.status === 401 || reply.status === 403) {
    reply = await get(`${address}?auth=${encodeURIComponent(await signInAnonymously())}`);
  }
  if (reply.status !== 200) throw new RequestFailure("Failed to load data!", reply.status);
  return parse(reply.body) ?? undefined;
};

/** The site's node, or the one that the site points to. */
export const readSiteNode = async (): Promise<unknown> => {
  const node = await readNode(nodeAddress("update", siteKey.trim()));
  if (node !== undefined) return node;
  const other = text(await readNode(nodeAddress("config", siteKey)))?.trim();
  return other ? readNode(nodeAddress("update", other)) : undefined;
};
