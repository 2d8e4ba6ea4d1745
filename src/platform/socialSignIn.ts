import { isAndroidApp } from "./device";

/** Where the identity service keeps the accounts. On Android the package has its own copy. */
type IdentityProject = { key: string; project: string; domain: string };

/** A player whom another service vouches for. */
export type Identity = {
  uid: string;
  idToken: string;
  /** The service that vouches, and the player's id there. */
  provider: { id: string; uid: string };
};

/** This build or package was made without an identity project. */
export class SignInNotSetUp extends Error {}

/** Gives the module, not the plug-in itself: `await` would take that for a promise, since it answers to `then`. */
async function load({ key, project, domain }: IdentityProject) {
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
  const { FirebaseAuthentication, Persistence } = await load(settings);
  // The token is needed once, so the browser is to keep nothing of it.
  if (!isAndroidApp) await FirebaseAuthentication.setPersistence({ persistence: Persistence.InMemory });
  // Otherwise an earlier account would be taken again without asking.
  await FirebaseAuthentication.signOut();
  return { FirebaseAuthentication };
}

let ready: ReturnType<typeof prepare> | undefined;

/** To be called before the tap: browsers open a window in the tap itself, and not once something has been loaded. */
export function prepareSignIn(settings: IdentityProject) {
  ready ??= prepare(settings);
  ready.catch(() => {
    ready = undefined;
  });
  return ready;
}

/** The player closed Google's window. "Too many canceled sign-in prompts" is Google's own refusal: he is told. */
const changedHisMind = (error: unknown) => {
  const words = error instanceof Error ? `${error.message} ${"code" in error && error.code}` : "";
  return /cancel|popup-closed/i.test(words) && !/too many/i.test(words);
};

/** Lets the player choose an account. `undefined`: he chose none. */
export async function signInWithGoogle(settings: IdentityProject): Promise<Identity | undefined> {
  const { FirebaseAuthentication } = await prepareSignIn(settings);
  try {
    // Otherwise Google takes the account of whoever used this browser last. Android's own dialog always asks.
    const customParameters = [{ key: "prompt", value: "select_account" }];
    const { user } = await FirebaseAuthentication.signInWithGoogle({ customParameters });
    if (!user) return undefined;
    const { token } = await FirebaseAuthentication.getIdToken();
    // Android names the identity service itself first, with an id of its own.
    const account = user.providerData.find(({ providerId }) => providerId !== "firebase") ?? user;
    return { uid: user.uid, idToken: token, provider: { id: account.providerId, uid: account.uid } };
  } catch (error) {
    if (changedHisMind(error)) return undefined;
    throw error;
  } finally {
    ready = undefined;
    void prepareSignIn(settings);
  }
}

export async function signOutOfGoogle(settings: IdentityProject): Promise<void> {
  const { FirebaseAuthentication } = await load(settings);
  await FirebaseAuthentication.signOut();
}
