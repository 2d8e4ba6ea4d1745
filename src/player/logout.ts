import { requestLogout } from "~/core/api/client";
import { SessionChanged } from "~/core/api/failures";
import { clearPlayer } from "~/core/session";
import { forgetIdentity } from "./socialLogin";

/** 401 and 419 say that there is no session left to end. */
const ended = [200, 401, 419];

/** False: the back office refused or can't be reached, and nothing has changed. */
export const logout = async (): Promise<boolean> => {
  try {
    const { status } = await requestLogout();
    if (!ended.includes(status)) return false;
    clearPlayer();
    forgetIdentity();
    return true;
  } catch (error) {
    return error instanceof SessionChanged;
  }
};
