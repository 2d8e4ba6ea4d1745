import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { keepEntry, useDrafts } from "~/controls/fields/drafts";
import { Loaded } from "~/controls/Loaded";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { useUnderWay } from "~/controls/useChange";
import { forgetFriendsCode, friendsCode } from "~/core/invitation";
import { RegisterForm } from "./RegisterForm";
import styles from "./RegisterPage.module.css";
import { registerOptionsQuery } from "./registration";
import { StepsIn } from "./StepsIn";
import type { Waiting } from "./useEntering";

/** Fills in the code of the friend who invited the player. Emptied or changed, it stays so, also after a reload. */
const useFriendsCode = () => {
  const entered = useDrafts((drafts) => drafts["referral code"]);
  useEffect(() => {
    const code = friendsCode();
    if (!code || entered === code) return;
    if (entered === undefined) keepEntry("referral code", code);
    else forgetFriendsCode();
  }, [entered]);
};

export function RegisterPage() {
  useFriendsCode();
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
