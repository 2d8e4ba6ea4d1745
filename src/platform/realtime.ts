import Pusher from "pusher-js";

export type Listener = {
  /** Address of a server of one's own; else the service's own one in `cluster` is asked. */
  server?: string;
  cluster?: string;
  /** Names the site to the server. */
  key: string;
  channels: string[];
  /** Gets what opens a private channel. */
  authorise: (socketId: string, channel: string) => Promise<unknown>;
  onEvent: (data: unknown, channel: string) => void;
  /** The line stands again: what was published meanwhile is lost. */
  onReconnect: () => void;
};

const ownServer = (address: string) => {
  const { hostname, port, pathname, protocol } = new URL(address);
  const secure = protocol === "https:" || protocol === "wss:";
  const place = Number(port) || (secure ? 443 : 80);
  return {
    wsHost: hostname,
    wsPort: place,
    wssPort: place,
    wsPath: pathname.replace(/\/$/, ""),
    forceTLS: secure,
  };
};

/** After a restart of the server its players come back within this time, each at a moment of his own. */
const timeToReturn = 60_000;

/**
 * Keeps players from coming back all at once. The library would call a server that has closed their lines in the same
 * moment for all, and one that closes each new line dozens of times a second.
 */
const addReconnectJitter = ({ connection }: Pusher) => {
  const library = connection as unknown as { retryIn: (wait: number) => void };
  const retryIn = library.retryIn.bind(connection);
  library.retryIn = () => {
    // It forgets a clock that is set already: that one would ring all the same.
    connection.retryTimer?.ensureAborted();
    retryIn(Math.random() * timeToReturn);
  };
};

/**
 * Whoever looks at the client again, or has a network again, waits for no turn. A phone freezes what lies in the
 * background: the line dies there, and for minutes nobody would notice. So a line that was left for long is a new one.
 */
const reconnectWhenVisible = (service: Pusher) => {
  const { connection } = service;
  const isMissing = () => connection.retryTimer?.isRunning() || connection.state === "unavailable";
  const call = () => {
    service.disconnect();
    service.connect();
  };
  const over = new AbortController();
  const { signal } = over;
  // An iPhone, the only one with this mark, cuts it within seconds.
  const lifetime = "standalone" in navigator ? 5_000 : 60_000;
  let left = Date.now();
  const look = (wasKept = false) => {
    if (document.hidden) left = Date.now();
    else if (wasKept || isMissing() || Date.now() - left > lifetime) call();
  };
  document.addEventListener("visibilitychange", () => look(), { signal });
  addEventListener("pageshow", ({ persisted }) => look(persisted), { signal });
  addEventListener("online", () => isMissing() && call(), { signal });
  return () => over.abort();
};

const hear = (service: Pusher, channel: string, onEvent: Listener["onEvent"]) => {
  const line = service.subscribe(channel);
  line.bind_global((event: string, data: unknown) => {
    // The others' "client-..." events are no notices of the site.
    if (!/^(pusher:|client-)/.test(event)) onEvent(data, channel);
  });
  // A permit may get lost in a bad network, and the library never asks for it again.
  let wait = 5000;
  line.bind("pusher:subscription_error", () => {
    setTimeout(() => service.subscribe(channel), wait);
    wait *= 2;
  });
};

/** Hears what is published on some channels, until the function that it gives is called. */
export const listenTo = ({
  server,
  cluster = "",
  key,
  channels,
  authorise,
  onEvent,
  onReconnect,
}: Listener): (() => void) => {
  const service = new Pusher(key, {
    cluster,
    ...(server ? ownServer(server) : { forceTLS: true }),
    // The other ways would load code from a foreign server.
    enabledTransports: ["ws", "wss"],
    channelAuthorization: {
      transport: "ajax",
      endpoint: "",
      customHandler: ({ socketId, channelName }, done) =>
        void authorise(socketId, channelName).then(
          (permit) => done(null, permit as { auth: string }),
          (error) => done(error, null),
        ),
    },
  });
  let stood = false;
  service.connection.bind("connected", () => {
    if (stood) onReconnect();
    stood = true;
  });
  for (const channel of channels) hear(service, channel, onEvent);
  addReconnectJitter(service);
  const forgetPlayer = reconnectWhenVisible(service);
  return () => {
    forgetPlayer();
    service.disconnect();
  };
};
