import { onAndroid } from "./device";
import { sendRequest } from "./http";

const silenceLimit = 5_000;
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
  const answered = await answers(probeAddress);
  // Silence is old news once a later check is on its way.
  if (answered || check === lastCheck) setConnected(answered);
  return connected;
}

async function answers(address: string): Promise<boolean> {
  try {
    if (onAndroid) await sendRequest({ method: "HEAD", address, timeout: silenceLimit });
    else {
      // "no-cors": a server that refuses to be read by this page has answered all the same.
      const signal = AbortSignal.timeout(silenceLimit);
      await fetch(address, { method: "HEAD", mode: "no-cors", cache: "no-store", signal });
    }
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

// What the device says is a hint: it may see a network that leads nowhere.
if (onAndroid) {
  import("@capacitor/network")
    .then(({ Network }) => Network.addListener("networkStatusChange", checkConnection))
    .catch(() => {});
} else {
  addEventListener("online", checkConnection);
  addEventListener("offline", checkConnection);
}
