import { useProfile } from "~/core/profile";

/** Tells password managers whose password a form is about. */
export function HiddenUserNameField() {
  const userName = useProfile().data?.userName ?? "";
  return <input hidden readOnly name="username" autoComplete="username" value={userName} />;
}
