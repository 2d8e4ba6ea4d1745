import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { keepEntry } from "~/controls/fields/drafts";
import { Loaded } from "~/controls/Loaded";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { useUnderWay } from "~/controls/useChange";
import { takeInvitation } from "~/core/invitation";
import { RegisterForm } from "./RegisterForm";
import styles from "./RegisterPage.module.css";
import { registerOptionsQuery } from "./registration";
import { StepsIn } from "./StepsIn";
import type { Waiting } from "./useEntering";

export function RegisterPage() {
  useEffect(() => {
    const code = takeInvitation();
    if (code) keepEntry("referral code", code);
  }, []);
  const underWay = useUnderWay("registration");
  const options = useQuery({ ...registerOptionsQuery, enabled: !underWay });
  const [waiting, setWaiting] = useState<Waiting>();
  if (waiting)
    return (
      <div className={styles.steps}>
        <StepsIn first={waiting} />
      </div>
    );
  if (underWay && !options.data) return <LoadingBox />;
  return (
    <Loaded query={options}>
      {(data) => <RegisterForm options={data} renewing={options.isFetching} onWaiting={setWaiting} />}
    </Loaded>
  );
}
