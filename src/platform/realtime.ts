import Pusher from "pusher-js";

export type ChannelOptions = {
  /** URL of the site's own server. By default, the service's server in `cluster` is used. */
  server?: string;
  cluster?: string;
  /** Identifies the site. */
  key: string;
  channels: string[];
  /** Requests the authorisation for a private channel. */
  authorise: (socketId: string, channel: string) => Promise<unknown>;
  onEvent: (data: unknown, channel: string) => void;
  /** Called when the connection is open again. Events published in the meantime are lost. */
  onReconnect: () => void;
};

const toServerOptions = (url: string) => {
  const { hostname, port, pathname, protocol } = new URL(url);
  const secure = protocol === "https:" || protocol === "wss:";
  const portNumber = Number(port) || (secure ? 443 : 80);
  return {
    wsHost: hostname,
    wsPort: portNumber,
    wssPort: portNumber,
    wsPath: pathname.replace(/\/$/, ""),
    forceTLS: secure,
  };
};

/** Maximum delay before a reconnection, in milliseconds. Each client waits for a random time up to this value. */
const maxReconnectDelay = 60_000;

/**
 * Delays each reconnection by a random time, because otherwise all players would reconnect at the same moment after a
 * restart of the server. If a server closes each new connection, the library would also retry dozens of times per
 * second.
 */
const addReconnectJitter = ({ connection }: Pusher) => {
  const internals = connection as unknown as { retryIn: (wait: number) => void };
  const retryIn = internals.retryIn.bind(connection);
  internals.retryIn = () => {
    // The library doesn't stop a timer that is already running, so that timer would fire as well.
    connection.retryTimer?.ensureAborted();
    retryIn(Math.random() * maxReconnectDelay);
  };
};

/**
 * Reconnects without a delay when the player returns to the client or is online again. Phones suspend background pages,
 * which closes the connection, but the library could take minutes to notice. So after a longer time in the background,
 * the client always opens a new connection.
 */
const reconnectWhenVisible = (pusher: Pusher) => {
  const { connection } = pusher;
  const isDisconnected = () => connection.retryTimer?.isRunning() || connection.state === "unavailable";
  const reconnect = () => {
    pusher.disconnect();
    pusher.connect();
  };
  const controller = new AbortController();
  const { signal } = controller;
  // Milliseconds in the background after which the connection counts as closed. iPhones, which are detected by
  // `navigator.standalone`, close it within seconds.
  const lifetime = "standalone" in navigator ? 5_000 : 60_000;
  let hiddenAt = Date.now();
  const checkVisibility = (wasCached = false) => {
    if (document.hidden) hiddenAt = Date.now();
    else if (wasCached || isDisconnected() || Date.now() - hiddenAt > lifetime) reconnect();
  };
  document.addEventListener("visibilitychange", () => checkVisibility(), { signal });
  addEventListener("pageshow", ({ persisted }) => checkVisibility(persisted), { signal });
  addEventListener("online", () => isDisconnected() && reconnect(), { signal });
  return () => controller.abort();
};

const subscribe = (pusher: Pusher, channel: string, onEvent: ChannelOptions["onEvent"]) => {
  const subscription = pusher.subscribe(channel);
  subscription.bind_global((event: string, data: unknown) => {
    // Events named "client-..." are sent by other clients, not by the site.
    if (!/^(pusher:|client-)/.test(event)) onEvent(data, channel);
  });
  // The authorisation may fail on a poor connection, and the library doesn't retry it.
  let retryDelay = 5000;
  subscription.bind("pusher:subscription_error", () => {
    setTimeout(() => pusher.subscribe(channel), retryDelay);
    retryDelay *= 2;
  });
};

/** Calls `onEvent` for each event on the channels. Returns a function that closes the connection. */
export const subscribeToChannels = ({
  server,
  cluster = "",
  key,
  channels,
  authorise,
  onEvent,
  onReconnect,
}: ChannelOptions): (() => void) => {
  const pusher = new Pusher(key, {
    cluster,
    ...(server ? toServerOptions(server) : { forceTLS: true }),
    // The other transports would load scripts from an external server.
    enabledTransports: ["ws", "wss"],
    channelAuthorization: {
      transport: "ajax",
      endpoint: "",
      customHandler: ({ socketId, channelName }, done) =>
        void authorise(socketId, channelName).then(
          (auth) => done(null, auth as { auth: string }),
          (error) => done(error, null),
        ),
    },
  });
  let wasConnected = false;
  pusher.connection.bind("connected", () => {
    if (wasConnected) onReconnect();
    wasConnected = true;
  });
  for (const channel of channels) subscribe(pusher, channel, onEvent);
  addReconnectJitter(pusher);
  const removeListeners = reconnectWhenVisible(pusher);
  return () => {
    removeListeners();
    pusher.disconnect();
  };
};
