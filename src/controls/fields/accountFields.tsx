/*
 * Presets of `TextField` that spread the caller's props last. A form can thus replace any default,
 * even with `undefined`, and has to pass `value` and `onChange` itself.
 */
import { maxLength } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";
import { TextField, type TextFieldProps } from "./TextField";

// Fields that several forms share, with the matching keyboard and the name that password managers expect.

export const UserNameField = (field: TextFieldProps) => (
  <TextField
    label={t("username")}
    name="username"
    autoComplete="username"
    autoCapitalize="none"
    spellCheck={false}
    enterKeyHint="next"
    maxLength={maxLength.userName}
    {...field}
  />
);

/**
 * No `maxLength` is set here, so a limit has to come from the form.
 */
export const MobileNumberField = (field: TextFieldProps) => (
  <TextField
    label={t("Cellphone")}
    name="mobile"
    keyboard="tel"
    autoComplete="tel-national"
    enterKeyHint="next"
    {...field}
  />
);

/**
 * The `email` keyboard already turns off capitalisation and spell checking.
 */
export const EmailField = (field: TextFieldProps) => (
  <TextField
    label={t("EmailAddress")}
    name="email"
    keyboard="email"
    autoComplete="email"
    enterKeyHint="next"
    {...field}
  />
);
