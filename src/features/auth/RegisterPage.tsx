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

/** Fills in the code of the friend who invited the player. Emptied or changed, it stays so, also after a reload. */
const useFriendsCode = () => {
  const entered = useDrafts((drafts) => drafts["referral code"]);
  useEffect(() => {
    const code = referralCodeInUrl();
    if (!code || entered === code) return;
    if (entered === undefined) setDraft("referral code", code);
    else removeReferralCodeFromUrl();
  }, [entered]);
};

export function RegisterPage() {
  useFriendsCode();
  const underWay = useIsPending("registration");
  const options = useQuery({ ...registerOptionsQuery, enabled: !underWay });
  const [waiting, setWaiting] = useState<PendingLoginStep>();
  if (waiting)
    return (
      <div className={styles.steps}>
        <LoginSteps first={waiting} />
      </div>
    );
  if (underWay && !options.data) return <LoadingBox />;
  return (
    <QueryContent query={options}>
      {(data) => <RegisterForm options={data} renewing={options.isFetching} onNextStep={setWaiting} />}
    </QueryContent>
  );
}
