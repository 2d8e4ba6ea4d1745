import { isAndroidApp } from "./device";

/** Milliseconds without a response after which the client counts as offline. */
const offlineDelay = 5_000;
/** Milliseconds after which a check is aborted, because a request on a lost connection never gets a response. */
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
  // Ignores a failed check if a later check has started, because the failure is outdated.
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
      // Sends no cookies, because a late response could restore the cookie of an old session, and log out a player who
      // has just logged in.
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
 * Checks the server if the device's status has changed or differs from the result of the last check. The status itself
 * is only a hint, because a network may have no internet access. Other events are ignored, because Android reports each
 * change of the signal. A changed status always needs a new check, because a request that was sent while the network
 * changed may be lost.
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
