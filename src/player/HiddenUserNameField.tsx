import { useProfile } from "~/core/profile";

/** Tells password managers to which account the form's password belongs. */
export function HiddenUserNameField() {
  const userName = useProfile().data?.userName ?? "";
  return <input hidden readOnly name="username" autoComplete="username" value={userName} />;
}
