import { isAndroidApp } from "./device";

/** Project of the identity service that stores the accounts. The Android package contains its own settings for it. */
type IdentityProject = { key: string; project: string; domain: string };

/** A player who has signed in with an external account. */
export type Identity = {
  uid: string;
  idToken: string;
  /** The external service, such as Google, and the player's ID there. */
  provider: { id: string; uid: string };
};

export class SignInNotSetUp extends Error {}

/** Returns the module, not the plug-in. The plug-in has a `then` method, so `await` would treat it as a promise. */
async function loadPlugin({ key, project, domain }: IdentityProject) {
  const { Capacitor } = await import("@capacitor/core");
  const ready = isAndroidApp
    ? Capacitor.isPluginAvailable("FirebaseAuthentication")
    : key && project && domain;
  if (!ready) throw new SignInNotSetUp();
  if (!isAndroidApp) {
    const { getApps, initializeApp } = await import("firebase/app");
    if (getApps().length === 0) initializeApp({ apiKey: key, projectId: project, authDomain: domain });
  }
  return import("@capacitor-firebase/authentication");
}

async function prepare(settings: IdentityProject) {
  const { FirebaseAuthentication, Persistence } = await loadPlugin(settings);
  // Keeps the sign-in in memory, because its token is only needed once.
  if (!isAndroidApp) await FirebaseAuthentication.setPersistence({ persistence: Persistence.InMemory });
  // Signs out first, because the previous account would otherwise be used again without asking the player.
  await FirebaseAuthentication.signOut();
  return { FirebaseAuthentication };
}

let ready: ReturnType<typeof prepare> | undefined;

/**
 * Loads the sign-in. Call this before the player taps, because browsers block the pop-up if something has to load after
 * the tap.
 */
export function prepareSignIn(settings: IdentityProject) {
  ready ??= prepare(settings);
  ready.catch(() => {
    ready = undefined;
  });
  return ready;
}

/** Whether the player closed Google's pop-up. "Too many canceled sign-in prompts" is a refusal by Google. */
const isCancelled = (error: unknown) => {
  const message = error instanceof Error ? `${error.message} ${"code" in error && error.code}` : "";
  return /cancel|popup-closed/i.test(message) && !/too many/i.test(message);
};

/** Lets the player choose a Google account. Returns `undefined` if they cancel. */
export async function signInWithGoogle(settings: IdentityProject): Promise<Identity | undefined> {
  const { FirebaseAuthentication } = await prepareSignIn(settings);
  try {
    // Always asks the player, because Google would otherwise use the account that was last used in this browser.
    // Android's own dialog always asks.
    const customParameters = [{ key: "prompt", value: "select_account" }];
    const { user } = await FirebaseAuthentication.signInWithGoogle({ customParameters });
    if (!user) return undefined;
    const { token } = await FirebaseAuthentication.getIdToken();
    // On Android, the first entry is the identity service itself, with its own user ID.
    const account = user.providerData.find(({ providerId }) => providerId !== "firebase") ?? user;
    return { uid: user.uid, idToken: token, provider: { id: account.providerId, uid: account.uid } };
  } catch (error) {
    if (isCancelled(error)) return undefined;
    throw error;
  } finally {
    ready = undefined;
    void prepareSignIn(settings);
  }
}

export async function signOutOfGoogle(settings: IdentityProject): Promise<void> {
  const { FirebaseAuthentication } = await loadPlugin(settings);
  await FirebaseAuthentication.signOut();
}
