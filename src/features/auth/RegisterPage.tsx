import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { Loaded } from "~/controls/Loaded";
import { RegisterForm } from "./RegisterForm";
import styles from "./RegisterPage.module.css";
import { registerOptionsQuery } from "./registration";
import { StepsIn } from "./StepsIn";
import type { Waiting } from "./useEntering";

export function RegisterPage() {
  const options = useQuery(registerOptionsQuery);
  const [waiting, setWaiting] = useState<Waiting>();
  if (waiting)
    return (
      <div className={styles.steps}>
        <StepsIn first={waiting} />
      </div>
    );
  return <Loaded query={options}>{(data) => <RegisterForm options={data} onWaiting={setWaiting} />}</Loaded>;
}
