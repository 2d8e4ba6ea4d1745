import { useCountries } from "~/controls/fields/CountryCode";
import { useTextField } from "~/controls/fields/useField";
import { freeMobileNumber, freeUserName } from "~/core/availability";
import { mobileNumberError, nationalNumber, newUserNameError, removeSpaces } from "~/core/fieldRules";

// Fields of the registration form that the site may also require after a login.

/**
 * Removes spaces, like the login form. Players have to correct other invalid characters themselves, so that they know
 * their user name.
 */
export const useNewUserName = (draftKey?: string) =>
  useTextField({ rule: newUserNameError, sanitize: removeSpaces, availability: freeUserName, draftKey });

export const useNewMobileNumber = (draftKey?: string) => {
  const [{ phone }] = useCountries();
  const sanitize = (typed: string) => nationalNumber(typed, phone);
  return useTextField({ rule: mobileNumberError, sanitize, availability: freeMobileNumber, draftKey });
};
