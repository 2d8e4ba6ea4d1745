/*
 * Pushes notices to browsers over WebSockets, in the message format of Pusher channels. A listener
 * connects with the app key, receives a socket id, has `/pusher/auth` sign its private channel for
 * that id, and then subscribes with the signature. Each open connection has a set of subscribed
 * channels in one shared map, which publishing searches for receivers. The endpoint and the socket
 * side have to use the same `signature` function, or private subscriptions are refused.
 */
import { createHmac } from "node:crypto";
import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { type WebSocket, WebSocketServer } from "ws";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";

/** 1: accepted, 2: refused, 4: merely worth knowing. */
export type NoticeStatus = number;

export const realtimeKey = "demo-realtime";
export const siteObjectId = "64f1c0de00000000000000aa";
const secret = "only-this-server-knows";

/**
 * The prefix `private-` matters: `#hear` asks for a signature only on channels that start with it.
 */
const ownChannel = (player: Account) => `private-notification-${player.id}`;
const channelOfAll = `notificationAll-${siteObjectId}`;

/**
 * Covers the socket id as well as the channel, so a signature is valid for one connection only.
 * After reconnecting, a listener has a new id and needs a new signature.
 */
const signature = (socketId: string, channel: string) =>
  `${realtimeKey}:${createHmac("sha256", secret).update(`${socketId}:${channel}`).digest("hex")}`;

/**
 * Turns broken JSON, `null` and plain values such as `5` into an empty object, so a malformed
 * message is ignored instead of throwing in the message handler. Arrays pass as objects.
 */
const object = (text: unknown): Record<string, unknown> => {
  try {
    const value: unknown = JSON.parse(String(text));
    return typeof value === "object" && value !== null ? (value as Record<string, unknown>) : {};
  } catch {
    return {};
  }
};

/** The channel service: protocol 7 of the Pusher channels, as far as listeners need it. */
export class Notices {
  #server = new WebSocketServer({ noServer: true });
  #channels = new Map<WebSocket, Set<string>>();
  #count = 0;

  connect(request: IncomingMessage, socket: Duplex, head: Buffer) {
    this.#server.handleUpgrade(request, socket, head, (listener) => {
      // Parsing needs a base because `request.url` is only a path. The query is dropped, so
      // `/app/demo-realtime?protocol=7` yields the key `demo-realtime`.
      const path = new URL(request.url ?? "", "http://site").pathname;
      this.#welcome(listener, decodeURIComponent(path.split("/").pop() ?? ""));
    });
  }

  /** A notice for one player, wherever he is logged in. */
  notify(player: Account, status: NoticeStatus, message: string) {
    this.#publish(ownChannel(player), status, message, player.id);
  }

  /** A notice for all players who are logged in. */
  notifyAll(status: NoticeStatus, message: string) {
    this.#publish(channelOfAll, status, message);
  }

  #publish(channel: string, status: NoticeStatus, message: string, player_id = "") {
    // Counts before use, so the first notice has the id 1. The number also rises when nobody is
    // subscribed.
    this.#count += 1;
    const notice = {
      message,
      player_id,
      notification_id: this.#count,
      notification_status: status,
      notification_method: "wallet",
      ntf_channal_name: channel,
    };
    for (const [listener, channels] of this.#channels)
      if (channels.has(channel)) this.#send(listener, "player-notification", notice, channel);
  }

  /**
   * Sends `data` on as it came, without the second encoding of `#send`, and leaves out the sender.
   */
  #pass(from: WebSocket, { event, data, channel }: Record<string, unknown>) {
    for (const [listener, channels] of this.#channels)
      if (listener !== from && channels.has(String(channel)))
        listener.send(JSON.stringify({ event, data, channel }));
  }

  disconnectAll() {
    for (const listener of this.#channels.keys()) listener.terminate();
    // The "close" events arrive later and then delete entries that are already gone, which does
    // nothing.
    this.#channels.clear();
  }

  #welcome(listener: WebSocket, key: string) {
    if (key !== realtimeKey) {
      this.#send(listener, "pusher:error", { code: 4001, message: `App key ${key} does not exist` });
      listener.close(4001);
      return;
    }
    const socketId = `${process.pid}.${Math.floor(Math.random() * 1e9)}`;
    const channels = new Set<string>();
    this.#channels.set(listener, channels);
    listener.on("close", () => this.#channels.delete(listener));
    // Node throws on an "error" event without a handler. Terminating leads to "close", which
    // removes the listener from the map.
    listener.on("error", () => listener.terminate());
    listener.on("message", (text) => this.#hear(listener, socketId, channels, object(text)));
    this.#send(listener, "pusher:connection_established", { socket_id: socketId, activity_timeout: 120 });
  }

  #hear(listener: WebSocket, socketId: string, channels: Set<string>, message: Record<string, unknown>) {
    // Accepts `data` as JSON text or as an object. If it is absent, the channel becomes "" and a
    // subscription ends at the check below, before `data.auth` is read.
    const data = typeof message.data === "string" ? object(message.data) : (message.data as typeof message);
    const channel = String(data?.channel ?? "");
    if (message.event === "pusher:ping") this.#send(listener, "pusher:pong", {});
    if (message.event === "pusher:unsubscribe") channels.delete(channel);
    // Some servers pass on what listeners tell each other, whoever they are.
    if (String(message.event).startsWith("client-")) this.#pass(listener, message);
    if (message.event !== "pusher:subscribe" || !channel) return;
    if (channel.startsWith("private-") && data.auth !== signature(socketId, channel)) {
      const refusal = { type: "AuthError", error: "Invalid signature", status: 401 };
      this.#send(listener, "pusher:subscription_error", refusal, channel);
      return;
    }
    channels.add(channel);
    this.#send(listener, "pusher_internal:subscription_succeeded", {}, channel);
  }

  #send(listener: WebSocket, event: string, data: object, channel?: string) {
    listener.send(JSON.stringify({ event, data: JSON.stringify(data), channel }));
  }
}

/** Signs a player into his own channel, and nobody else's. */
export const addNoticeChannels = (backOffice: BackOffice) => {
  backOffice.post(
    "/pusher/auth",
    forPlayer(async (c, player) => {
      const { socket_id, channel_name } = await jsonFields(c);
      if (channel_name !== ownChannel(player)) return c.json({ message: "Forbidden" }, 403);
      return c.json({ auth: signature(String(socket_id), ownChannel(player)) });
    }),
  );
};
