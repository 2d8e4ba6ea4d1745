import { requestLogout } from "~/core/api/client";
import { SessionChangedError } from "~/core/api/errors";
import { clearPlayer } from "~/core/session";
import { forgetIdentity } from "./socialLogin";

/** Returns `false` if the back office refused or can't be reached. The player stays logged in then. */
export const logout = async (): Promise<boolean> => {
  try {
    if (!(await requestLogout())) return false;
    clearPlayer();
    forgetIdentity();
    return true;
  } catch (error) {
    return error instanceof SessionChangedError;
  }
};
