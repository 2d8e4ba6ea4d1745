import { type FormEvent, useState } from "react";
import { MdContentCopy } from "react-icons/md";
import { Button } from "~/controls/Button";
import { CheckBox } from "~/controls/fields/CheckBox";
import { CodeField } from "~/controls/fields/CodeField";
import { IconButton } from "~/controls/IconButton";
import { showToast } from "~/controls/toast";
import { authenticatorReadyError } from "~/core/fieldRules";
import type { TwoFactor } from "~/core/records/twoFactor";
import { t } from "~/core/texts/texts";
import { copyText } from "~/platform/links";
import { AuthenticatorApps } from "./AuthenticatorApps";
import form from "./pageForm.module.css";
import styles from "./TwoFactorActivation.module.css";
import { useTwoFactorSwitch } from "./twoFactor";

const copySecret = async (secret: string) =>
  showToast(t((await copyText(secret)) ? "Secret Code Copied to clipboard" : "Something went wrong!"));

/** Guides the player through the setup of an authenticator app. */
export function TwoFactorActivation({ secret, picture }: TwoFactor) {
  const [ready, setReady] = useState(false);
  const { code, setCode, busy, submit } = useTwoFactorSwitch("enable2FA");

  const onSubmit = (event: FormEvent) => {
    const error = authenticatorReadyError(ready);
    if (!error) return submit(event);
    event.preventDefault();
    showToast(t(error));
  };

  return (
    <form className={form.form} onSubmit={onSubmit} noValidate>
      <h1 className={form.title}>{t("app2fa_activation")}</h1>
      <section className={form.text}>
        <h2 className={styles.heading}>{t("what_is_2fa_app")}</h2>
        <p>
          {t(
            "app2fa_two_factor_authentication_is_used_to_provide_a_second_pin_when_logging_into_an_account_this_pin_can_only_be_used_once_and_will_only_be_valid_for_a_few_seconds_the_2fa_pin_can_be_obtained_using_applications_such_as_google_authenticator_or_authy_",
          )}
        </p>
      </section>
      <section className={form.text}>
        <h2 className={styles.heading}>{t("here_are_the_steps_to_activate_2fa_app")}</h2>
        <ol className={styles.steps}>
          <li>
            <p>
              {t(
                "download_the_google_authenticator_or_authy_application_from_the_play_store_or_app_store_here_are_the_download_links_for_those_applications_app",
              )}
            </p>
            <AuthenticatorApps />
          </li>
          <li>
            <p>
              {t(
                "add_the_secret_code_by_scanning_this_qr_barcode_or_by_copying_the_code_below_and_inputting_it_into_the_authenticator_application_app",
              )}
            </p>
            {picture && (
              <div className={styles.scan}>
                <img className={styles.picture} src={picture} alt={t("QR Image")} />
                <p>
                  {t(
                    "if_your_authenticator_does_not_support_qr_codes_please_enter_the_code_in_the_filed_below_app",
                  )}
                </p>
              </div>
            )}
            {secret && (
              <>
                <p className={styles.caption}>{t("Secret Code:")}</p>
                <div className={styles.secret}>
                  <code className={styles.code}>{secret}</code>
                  <IconButton
                    icon={MdContentCopy}
                    label={t("Copy the secret code")}
                    className={styles.copy}
                    onClick={() => copySecret(secret)}
                  />
                </div>
              </>
            )}
          </li>
        </ol>
      </section>
      <section className={form.text}>
        <h2 className={styles.heading}>{t("important_information_app")}</h2>
        <p>
          {t(
            "after_activation_make_sure_to_save_the_secret_code_do_not_delete_it_from_the_authenticator_application_and_do_not_share_it_with_anyone_if_it_gets_lost_and_cannot_be_recovered_you_can_contact_customer_service_for_account_verification_app",
          )}
        </p>
      </section>
      <CheckBox className={form.text} checked={ready} onChange={setReady}>
        {t(
          "check_the_confirmation_box_to_ensure_that_the_steps_above_have_been_completed_then_enter_the_6_digit_pin_from_the_authenticator_application_and_click_continue_to_activate_it_app",
        )}
      </CheckBox>
      {ready && (
        <CodeField
          label={t("verifaction_code_from_app")}
          value={code}
          onChange={setCode}
          takesFocus
          disabled={busy}
        />
      )}
      <Button type="submit" className={form.submit} busy={busy}>
        {t("continue")}
      </Button>
    </form>
  );
}
