import { useCountries } from "~/controls/fields/CountryCode";
import { useTextField } from "~/controls/fields/useField";
import { freeMobileNumber, freeUserName } from "~/core/availability";
import { mobileNumberFault, nationalNumber, newUserNameFault, withoutBlanks } from "~/core/fieldRules";

// What a player gives at the registration, and where the site demands it anew.

/** Wrong signs are told, not left out: the player logs in with what he typed. Only blanks go, there as well. */
export const useNewUserName = (draftKey?: string) =>
  useTextField({ rule: newUserNameFault, tidy: withoutBlanks, availability: freeUserName, draftKey });

export const useNewMobileNumber = (draftKey?: string) => {
  const [{ phone }] = useCountries();
  const tidy = (typed: string) => nationalNumber(typed, phone);
  return useTextField({ rule: mobileNumberFault, tidy, availability: freeMobileNumber, draftKey });
};
