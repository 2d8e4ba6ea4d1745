import { isAndroidApp } from "./device";

/** Milliseconds without a response after which the client counts as offline. */
const offlineDelay = 5_000;
/** Milliseconds for which a late response is still accepted. A request on a lost connection never gets a response. */
const requestTimeout = 30_000;
const retryDelay = 10_000;

let connected = true;
let probeUrl: string | undefined;
let lastCheck = 0;
let retry: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<(connected: boolean) => void>();

/**
 * Sets the URL for `checkConnection`: the back office, or the configuration database until the site's record has
 * loaded.
 */
export function setProbeUrl(url: string): void {
  probeUrl = url;
}

/** Assumes a connection until a check fails. */
export const hasConnection = () => connected;

export function onConnectionChange(listener: (connected: boolean) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Sends a request to the server, because a phone with a good signal may still have no internet access. */
export async function checkConnection(): Promise<boolean> {
  if (!probeUrl) return connected;
  const check = ++lastCheck;
  const reachable = isReachable(probeUrl);
  const timeout = new Promise<false>((resolve) => setTimeout(resolve, offlineDelay, false));
  const responded = await Promise.race([reachable, timeout]);
  // A timeout is outdated if a later check has started.
  if (responded || check === lastCheck) setConnected(responded);
  // A late response means that the server is slow, but reachable.
  if (!responded) reachable.then((late) => late && setConnected(true));
  return connected;
}

async function isReachable(url: string): Promise<boolean> {
  try {
    await fetch(url, {
      method: "HEAD",
      // Any response is enough, even if this page isn't allowed to read it.
      mode: "no-cors",
      // A late response could restore the cookie of an old session, and log out a player who has just logged in.
      credentials: "omit",
      cache: "no-store",
      signal: AbortSignal.timeout(requestTimeout),
    });
    return true;
  } catch {
    return false;
  }
}

function setConnected(isConnected: boolean): void {
  clearTimeout(retry);
  // There is no event when a server responds again, so check repeatedly.
  if (!isConnected) retry = setTimeout(checkConnection, retryDelay);
  if (isConnected === connected) return;
  connected = isConnected;
  for (const listener of [...listeners]) listener(isConnected);
}

let lastDeviceStatus = true;

/**
 * The device's status is only a hint, because a network may have no internet access. Android also reports each change
 * of the signal. So the server is only checked if the status differs from the known state, or from the previous status,
 * because a request that was sent while the network changed is lost.
 */
const handleDeviceStatus = (isOnline: boolean) => {
  if (isOnline !== connected || isOnline !== lastDeviceStatus) void checkConnection();
  lastDeviceStatus = isOnline;
};

if (isAndroidApp) {
  import("@capacitor/network")
    .then(({ Network }) =>
      Network.addListener("networkStatusChange", (status) => handleDeviceStatus(status.connected)),
    )
    .catch(() => {});
} else {
  addEventListener("online", () => handleDeviceStatus(true));
  addEventListener("offline", () => handleDeviceStatus(false));
}
