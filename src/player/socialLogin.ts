import { requestPostJson } from "~/core/api/client";
import { RequestFailure } from "~/core/api/failures";
import { settings } from "~/core/settings";
import { readText, writeText } from "~/platform/preferences";
import {
  type Identity,
  prepareSignIn,
  SignInNotSetUp,
  signInWithGoogle,
  signOutOfGoogle,
} from "~/platform/socialSignIn";
import { asStranger } from "./asStranger";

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
    throw new RequestFailure(
      error instanceof SignInNotSetUp ? "This sign-in is not set up" : "The sign-in didn't work",
    );
  }
};

export const sendIdentity = ({ uid, idToken, provider }: Identity) => {
  writeText("prefsSocialLoginMethod", "google");
  return asStranger(() =>
    requestPostJson("authViaIdp", {
      project_id: project.project,
      firebase: { uid, id_token: idToken },
      idp: { uid: provider.uid, name: providerNames[provider.id] ?? provider.id },
    }),
  );
};

/** The next player on this device isn't to find the account of the last one. */
export const forgetIdentity = () => {
  if (!readText("prefsSocialLoginMethod")) return;
  writeText("prefsSocialLoginMethod", undefined);
  signOutOfGoogle(project).catch(() => {});
};
