/*
 * Shows the account and contact fields of the registration form. The component keeps no state of
 * its own: values, errors and change handlers come from `form`, while `options` decides whether
 * the email field appears and which password example is shown. Each field gets its props by
 * spreading, and the attributes after the spread add to them or replace them.
 */
import { EmailField, MobileNumberField, UserNameField } from "~/controls/fields/accountFields";
import { CheckBox } from "~/controls/fields/CheckBox";
import { TextField } from "~/controls/fields/TextField";
import type { RegisterOptions } from "~/core/records/registerOptions";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { NewPasswordFields } from "~/player/NewPasswordFields";
import { newPasswordExample } from "~/player/passwordRules";
import styles from "./AccountDetails.module.css";
import { FieldRule, FormSectionHeading } from "./formTexts";
import type { Registration } from "./useRegistration";

type Props = { options: RegisterOptions; form: Registration };

export function AccountDetails({ options, form: { details, newPassword, subscription } }: Props) {
  // This is `undefined` until the site's settings have loaded, so the checkbox is hidden at first
  // and appears when the store changes. It also needs `options.emailShown`, because it stands
  // beneath the email field.
  const offersEmails = useSiteState((s) => s.common?.settings.emailSubscription);
  const { userName, email, mobile, referralCode } = details;
  // For the user name and the password, the error is passed to the rule as well, so the note can
  // react to it. The rules for email and referral code get no error.
  return (
    <>
      <FormSectionHeading title="accountDetails" />
      <UserNameField
        {...userName.props}
        note={<FieldRule rule="UserNameCondition" example="tobiraqe7" error={userName.props.error} />}
      />
      <NewPasswordFields
        fields={newPassword}
        label={t("password")}
        note={
          <FieldRule
            rule={newPassword.hint}
            example={newPasswordExample(options.passwordPattern, options.passwordPatternDescription)}
            error={newPassword.password.props.error}
          />
        }
        hasNextField
      />
      <FormSectionHeading title="contactInfo" />
      {options.emailShown && (
        <div>
          <EmailField
            {...email.props}
            label={t("EmailAddressMandatory")}
            note={<FieldRule rule="emailCondition" />}
          />
          {offersEmails && (
            <CheckBox
              className={styles.choice}
              checked={subscription.subscribe}
              onChange={subscription.setSubscribe}
            >
              {t("EmailSubscription")}
            </CheckBox>
          )}
        </div>
      )}
      <MobileNumberField {...mobile.props} />
      <TextField
        {...referralCode.props}
        label={t("Refferal / Affiliate Code")}
        name="referral-code"
        autoComplete="off"
        autoCapitalize="none"
        spellCheck={false}
        enterKeyHint="next"
        note={<FieldRule rule="reffCodeCondition" />}
      />
    </>
  );
}
