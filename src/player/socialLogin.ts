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

/** Loads the sign-in before the player taps. If that fails, the error is only shown after the tap. */
export const prepareIdentity = () => void prepareSignIn(project);

/** Returns `undefined` if the player didn't choose an account. */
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

/** Signs out of the identity service, so that the next player on this device doesn't find this account. */
export const forgetIdentity = () => {
  if (!readPreference("prefsSocialLoginMethod")) return;
  writePreference("prefsSocialLoginMethod", undefined);
  signOutOfGoogle(project).catch(() => {});
};
