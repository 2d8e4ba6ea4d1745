import { requestPostJson } from "~/core/api/client";
import { RequestError } from "~/core/api/errors";
import { settings } from "~/core/settings";
import { readPreference, writePreference } from "~/platform/preferences";
import {
  type Identity,
  prepareSignIn,
  SignInNotSetUp,
  signInWithGoogle,
  signOutOfGoogle,
} from "~/platform/socialSignIn";
import { retryAsGuest } from "./retryAsGuest";

const project = {
  key: settings.identityKey,
  project: settings.identityProject,
  domain: settings.identityDomain,
};

const providerNames: Record<string, string> = {
  "google.com": "google",
  "facebook.com": "facebook",
  "microsoft.com": "microsoft",
};

/** Loads ahead of the tap. If that fails, the player is told only when he taps. */
export const prepareIdentity = () => void prepareSignIn(project);

/** `undefined`: the player chose no account. */
export const chooseIdentity = async (): Promise<Identity | undefined> => {
  try {
    return await signInWithGoogle(project);
  } catch (error) {
    throw new RequestError(
      error instanceof SignInNotSetUp ? "This sign-in is not set up" : "The sign-in didn't work",
    );
  }
};

export const sendIdentity = ({ uid, idToken, provider }: Identity) => {
  writePreference("prefsSocialLoginMethod", "google");
  return retryAsGuest(() =>
    requestPostJson("authViaIdp", {
      project_id: project.project,
      firebase: { uid, id_token: idToken },
      idp: { uid: provider.uid, name: providerNames[provider.id] ?? provider.id },
    }),
  );
};

/** The next player on this device isn't to find the account of the last one. */
export const forgetIdentity = () => {
  if (!readPreference("prefsSocialLoginMethod")) return;
  writePreference("prefsSocialLoginMethod", undefined);
  signOutOfGoogle(project).catch(() => {});
};
