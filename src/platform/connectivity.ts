import { isAndroidApp } from "./device";

/** So long nothing is said of an answer that is late. */
const offlineAfter = 5_000;
/** So long it may still come. A question that went into a dead line never gets one. */
const longestWait = 30_000;
const nextTry = 10_000;

let connected = true;
let probeAddress: string | undefined;
let lastCheck = 0;
let retry: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<(connected: boolean) => void>();

/** What must answer for the client to count as connected: the back office, before that its configuration. */
export function setProbeAddress(address: string): void {
  probeAddress = address;
}

/** True until shown otherwise. */
export const hasConnection = () => connected;

export function onConnectionChange(listener: (connected: boolean) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Asks the server itself: a phone with full bars may still reach nothing. */
export async function checkConnection(): Promise<boolean> {
  if (!probeAddress) return connected;
  const check = ++lastCheck;
  const answer = isReachable(probeAddress);
  const silence = new Promise<false>((resolve) => setTimeout(resolve, offlineAfter, false));
  const answered = await Promise.race([answer, silence]);
  // Silence is old news once a later check is on its way.
  if (answered || check === lastCheck) setConnected(answered);
  // A slow site is there all the same.
  if (!answered) answer.then((late) => late && setConnected(true));
  return connected;
}

async function isReachable(address: string): Promise<boolean> {
  try {
    await fetch(address, {
      method: "HEAD",
      // A server that refuses to be read by this page has answered all the same.
      mode: "no-cors",
      // A late answer would bring the cookie of an old session back, and end that of a player who has just logged in.
      credentials: "omit",
      cache: "no-store",
      signal: AbortSignal.timeout(longestWait),
    });
    return true;
  } catch {
    return false;
  }
}

function setConnected(now: boolean): void {
  clearTimeout(retry);
  // No event tells that a silent server speaks again.
  if (!now) retry = setTimeout(checkConnection, nextTry);
  if (now === connected) return;
  connected = now;
  for (const listener of [...listeners]) listener(now);
}

let toldBefore = true;

/**
 * What the device says is a hint: it may see a network that leads nowhere. And it says much: Android tells of each change
 * of the signal. So the server is asked only where the device contradicts what was known, or itself: a question that went
 * out between two networks is lost.
 */
const hear = (told: boolean) => {
  if (told !== connected || told !== toldBefore) void checkConnection();
  toldBefore = told;
};

if (isAndroidApp) {
  import("@capacitor/network")
    .then(({ Network }) => Network.addListener("networkStatusChange", (status) => hear(status.connected)))
    .catch(() => {});
} else {
  addEventListener("online", () => hear(true));
  addEventListener("offline", () => hear(false));
}
