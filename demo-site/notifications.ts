/*
 * Runs the realtime side of the site: it accepts WebSocket clients, tracks the channels that each
 * has subscribed to, and sends wallet notifications to the matching ones. A client first gets a
 * socket id, then requests a signature for its private channel over HTTP, and finally presents it
 * when subscribing. Notifications aren't stored, so a client that subscribes later doesn't get
 * earlier ones.
 */
import { createHmac } from "node:crypto";
import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { type WebSocket, WebSocketServer } from "ws";
import type { Account } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";

/** 1: accepted, 2: refused, 4: information. */
export type NotificationStatus = number;

export const realtimeKey = "demo-realtime";
export const siteObjectId = "64f1c0de00000000000000aa";
const secret = "only-this-server-knows";

const getPlayerChannel = (player: Account) => `private-notification-${player.id}`;
/**
 * Without the prefix `private-`, a subscription to this channel needs no signature.
 */
const sharedChannel = `notificationAll-${siteObjectId}`;

/**
 * The result is the app key, a colon and the HMAC in hexadecimal digits. `#handleMessage` compares
 * the whole text, so the endpoint has to return it with the key in front.
 */
const sign = (socketId: string, channel: string) =>
  `${realtimeKey}:${createHmac("sha256", secret).update(`${socketId}:${channel}`).digest("hex")}`;

const parseObject = (text: unknown): Record<string, unknown> => {
  try {
    const value: unknown = JSON.parse(String(text));
    return typeof value === "object" && value !== null ? (value as Record<string, unknown>) : {};
  } catch {
    return {};
  }
};

/** Implements the parts of Pusher Channels protocol 7 that clients need. */
export class NotificationServer {
  /**
   * With `noServer` it opens no port. The HTTP server has to hand its upgrade requests to
   * `connect`.
   */
  #server = new WebSocketServer({ noServer: true });
  /**
   * Holds the same `Set` objects that the message handlers change, so a subscription takes effect
   * with the next notification.
   */
  #channels = new Map<WebSocket, Set<string>>();
  #count = 0;

  connect(request: IncomingMessage, socket: Duplex, head: Buffer) {
    this.#server.handleUpgrade(request, socket, head, (client) => {
      const path = new URL(request.url ?? "", "http://site").pathname;
      this.#acceptClient(client, decodeURIComponent(path.split("/").pop() ?? ""));
    });
  }

  /** Notifies one player on all devices. */
  notify(player: Account, status: NotificationStatus, message: string) {
    this.#publish(getPlayerChannel(player), status, message, player.id);
  }

  /** Notifies all connected players. */
  notifyAll(status: NotificationStatus, message: string) {
    this.#publish(sharedChannel, status, message);
  }

  /**
   * A player with several open connections gets the notification on each subscribed one, all with
   * the same id. `player_id` stays empty for notifications to everybody.
   */
  #publish(channel: string, status: NotificationStatus, message: string, player_id = "") {
    this.#count += 1;
    const notification = {
      message,
      player_id,
      notification_id: this.#count,
      notification_status: status,
      notification_method: "wallet",
      ntf_channal_name: channel,
    };
    for (const [client, channels] of this.#channels)
      if (channels.has(channel)) this.#send(client, "player-notification", notification, channel);
  }

  #forward(from: WebSocket, { event, data, channel }: Record<string, unknown>) {
    for (const [client, channels] of this.#channels)
      if (client !== from && channels.has(String(channel)))
        client.send(JSON.stringify({ event, data, channel }));
  }

  /**
   * `terminate` cuts the connections without a closing handshake, so it doesn't wait for clients
   * that no longer respond.
   */
  disconnectAll() {
    for (const client of this.#channels.keys()) client.terminate();
    this.#channels.clear();
  }

  #acceptClient(client: WebSocket, key: string) {
    // Checked before the client enters the map, so a client with a wrong key never receives
    // notifications. It gets the error as a message first, then the connection closes with the
    // same code, 4001.
    if (key !== realtimeKey) {
      this.#send(client, "pusher:error", { code: 4001, message: `App key ${key} does not exist` });
      client.close(4001);
      return;
    }
    const socketId = `${process.pid}.${Math.floor(Math.random() * 1e9)}`;
    const channels = new Set<string>();
    // The client is registered and its handlers are attached before the greeting, so its first
    // subscription can't arrive unheard.
    this.#channels.set(client, channels);
    client.on("close", () => this.#channels.delete(client));
    client.on("error", () => client.terminate());
    client.on("message", (text) => this.#handleMessage(client, socketId, channels, parseObject(text)));
    this.#send(client, "pusher:connection_established", { socket_id: socketId, activity_timeout: 120 });
  }

  #handleMessage(
    client: WebSocket,
    socketId: string,
    channels: Set<string>,
    message: Record<string, unknown>,
  ) {
    const data =
      typeof message.data === "string" ? parseObject(message.data) : (message.data as typeof message);
    const channel = String(data?.channel ?? "");
    if (message.event === "pusher:ping") this.#send(client, "pusher:pong", {});
    if (message.event === "pusher:unsubscribe") channels.delete(channel);
    // Forwards messages between clients without checking the sender, like some real servers.
    if (String(message.event).startsWith("client-")) this.#forward(client, message);
    // Past this line the channel isn't empty, so `data` exists and `data.auth` can be read. Pings,
    // unsubscriptions and `client-` events have been handled above and end here.
    if (message.event !== "pusher:subscribe" || !channel) return;
    if (channel.startsWith("private-") && data.auth !== sign(socketId, channel)) {
      const refusal = { type: "AuthError", error: "Invalid signature", status: 401 };
      this.#send(client, "pusher:subscription_error", refusal, channel);
      return;
    }
    // Adding a channel twice changes nothing in the set, but the client gets a confirmation each
    // time.
    channels.add(channel);
    this.#send(client, "pusher_internal:subscription_succeeded", {}, channel);
  }

  #send(client: WebSocket, event: string, data: object, channel?: string) {
    // `data` is encoded twice because the Pusher protocol carries it as a JSON string inside the
    // JSON message. `JSON.stringify` omits `channel` if it is undefined, as in the greeting and
    // the pong.
    client.send(JSON.stringify({ event, data: JSON.stringify(data), channel }));
  }
}

/** Allows players to subscribe to their own private channel only. */
export const addNotificationAuthEndpoints = (backOffice: BackOffice) => {
  backOffice.post(
    "/pusher/auth",
    requirePlayer(async (c, player) => {
      const { socket_id, channel_name } = await readJson(c);
      // Compares with the name built from the session's player, so a request for another player's
      // channel gets 403 instead of a signature.
      if (channel_name !== getPlayerChannel(player)) return c.json({ message: "Forbidden" }, 403);
      return c.json({ auth: sign(String(socket_id), getPlayerChannel(player)) });
    }),
  );
};
