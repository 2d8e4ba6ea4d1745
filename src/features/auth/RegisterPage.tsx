import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { setDraft, useDrafts } from "~/controls/fields/drafts";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { QueryContent } from "~/controls/QueryContent";
import { useIsPending } from "~/controls/useSiteMutation";
import { referralCodeInUrl, removeReferralCodeFromUrl } from "~/core/invitation";
import { LoginSteps } from "./LoginSteps";
import { RegisterForm } from "./RegisterForm";
import styles from "./RegisterPage.module.css";
import { registerOptionsQuery } from "./registration";
import type { PendingLoginStep } from "./useLoginStep";

/**
 * Fills in the referral code from the URL. If the player edits the code, it is removed from the URL, so that a reload
 * doesn't restore it.
 */
const usePrefilledReferralCode = () => {
  const entered = useDrafts((drafts) => drafts["referral code"]);
  useEffect(() => {
    const code = referralCodeInUrl();
    if (!code || entered === code) return;
    if (entered === undefined) setDraft("referral code", code);
    else removeReferralCodeFromUrl();
  }, [entered]);
};

export function RegisterPage() {
  usePrefilledReferralCode();
  const isPending = useIsPending("registration");
  const [pendingStep, setPendingStep] = useState<PendingLoginStep>();
  // Not loaded again during the steps after a registration, because `retryAsGuest` would log the new player out.
  const options = useQuery({ ...registerOptionsQuery, enabled: !isPending && !pendingStep });
  if (pendingStep)
    return (
      <div className={styles.steps}>
        <LoginSteps first={pendingStep} />
      </div>
    );
  if (isPending && !options.data) return <LoadingBox />;
  return (
    <QueryContent query={options}>
      {(data) => (
        <RegisterForm options={data} isLoadingToken={options.isFetching} onNextStep={setPendingStep} />
      )}
    </QueryContent>
  );
}
