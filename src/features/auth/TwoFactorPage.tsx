import { useQuery } from "@tanstack/react-query";
import { Button } from "~/controls/Button";
import { CodeField } from "~/controls/fields/CodeField";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { QueryContent } from "~/controls/QueryContent";
import { useIsPending } from "~/controls/useSiteMutation";
import { t } from "~/core/texts/texts";
import form from "./pageForm.module.css";
import { TwoFactorActivation } from "./TwoFactorActivation";
import { twoFactorQuery, useTwoFactorSwitch } from "./twoFactor";

export function TwoFactorPage() {
  const isPending = useIsPending("twoFactor");
  const query = useQuery({ ...twoFactorQuery, enabled: !isPending });
  if (isPending && !query.data) return <LoadingBox />;
  return (
    <QueryContent query={query}>
      {(twoFactor) =>
        twoFactor.enabled ? <TwoFactorDeactivation /> : <TwoFactorActivation {...twoFactor} />
      }
    </QueryContent>
  );
}

function TwoFactorDeactivation() {
  const { code, setCode, busy, submit } = useTwoFactorSwitch("disable2FA");
  return (
    <form className={form.form} onSubmit={submit} noValidate>
      <h1 className={form.title}>{t("two_factor")}</h1>
      <p className={form.text}>
        {t(
          "install_the_google_authenticator_or_a_similar_application_activate_2fa_to_protect_your_account_and_data_app",
        )}
      </p>
      <CodeField
        label={t("verifaction_code_from_app")}
        value={code}
        onChange={setCode}
        takesFocus
        disabled={busy}
      />
      <Button type="submit" className={form.submit} busy={busy}>
        {t("disable")}
      </Button>
    </form>
  );
}
