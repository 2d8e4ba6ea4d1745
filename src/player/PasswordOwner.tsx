import { useProfile } from "~/core/profile";

/** Tells password managers whose password a form is about. */
export function PasswordOwner() {
  const userName = useProfile().data?.userName ?? "";
  return <input hidden readOnly name="username" autoComplete="username" value={userName} />;
}
