import { useState } from "react";
import { MdDelete, MdDrafts } from "react-icons/md";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import styles from "./MessageActions.module.css";
import type { MessageAction } from "./updateMessages";

type Props = {
  /** While one runs, all others wait. */
  disabled: boolean;
  onAct: (action: MessageAction) => Promise<unknown>;
};

/** What can be done with the messages that stand beside it. */
export function MessageActions({ disabled, onAct }: Props) {
  const [running, setRunning] = useState<MessageAction>();
  const act = async (action: MessageAction) => {
    setRunning(action);
    await onAct(action);
    setRunning(undefined);
  };
  const common = (action: MessageAction) => ({
    disabled,
    busy: running === action,
    onClick: () => void act(action),
  });
  return (
    <div className={styles.actions}>
      <Button className={`readable ${styles.read}`} {...common("read")}>
        <MdDrafts aria-hidden="true" />
        <span>{t("punctuation")}</span>
      </Button>
      <Button className={`readable ${styles.delete}`} {...common("delete")}>
        <MdDelete aria-hidden="true" />
        <span>{t("delete")}</span>
      </Button>
    </div>
  );
}
