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
  onReturn: () => void;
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

/** Hears what is published on some channels, until the function that it gives is called. */
export const listenTo = ({
  server,
  cluster = "",
  key,
  channels,
  authorise,
  onEvent,
  onReturn,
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
    if (stood) onReturn();
    stood = true;
  });
  // By the library's own clocks all players would come back at the same moment after a restart of the server. It tells
  // of some of them only, and forgets to stop others.
  let returning: ReturnType<typeof setTimeout> | undefined;
  let isOurs = false;
  let stopped = false;
  const call = () => {
    clearTimeout(returning);
    returning = undefined;
    isOurs = true;
    service.connect();
    isOurs = false;
  };
  const callLater = () => {
    if (isOurs) return;
    // A clock may be set right after this event.
    queueMicrotask(() => service.disconnect());
    clearTimeout(returning);
    if (!stopped) returning = setTimeout(call, Math.random() * 10_000);
  };
  service.connection.bind("connecting_in", callLater);
  service.connection.bind("connecting", callLater);
  for (const channel of channels) {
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
  }
  // A phone freezes what lies in the background: the line dies there, and for minutes nobody would notice. An iPhone,
  // the only one with this mark, cuts it within seconds.
  const lifetime = "standalone" in navigator ? 5_000 : 60_000;
  let left = Date.now();
  const callAnew = (event: Event) => {
    const wasKept = (event as PageTransitionEvent).persisted;
    if (document.hidden) left = Date.now();
    else if (wasKept || returning || Date.now() - left > lifetime) {
      service.disconnect();
      call();
    }
  };
  document.addEventListener("visibilitychange", callAnew);
  addEventListener("pageshow", callAnew);
  return () => {
    document.removeEventListener("visibilitychange", callAnew);
    removeEventListener("pageshow", callAnew);
    stopped = true;
    clearTimeout(returning);
    service.disconnect();
  };
};
