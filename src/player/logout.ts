import { requestLogout } from "~/core/api/client";
import { SessionChangedError } from "~/core/api/errors";
import { clearPlayer } from "~/core/session";
import { forgetIdentity } from "./socialLogin";

/** False: the back office refused or can't be reached, and nothing has changed. */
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
