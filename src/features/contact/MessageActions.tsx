/*
 * Offers the two actions and remembers which one was started here. The parent decides what an
 * action applies to and when buttons are locked, so the same component serves the toolbar and
 * single rows.
 */
import { useState } from "react";
import { MdDelete, MdDrafts } from "react-icons/md";
import { Button } from "~/controls/Button";
import { t } from "~/core/texts/texts";
import styles from "./MessageActions.module.css";
import type { MessageAction } from "./updateMessages";

type Props = {
  /** Set while any action is pending, because only one action can run at a time. */
  disabled: boolean;
  onAction: (action: MessageAction) => Promise<unknown>;
};

/** Buttons that mark messages as read or delete them. */
export function MessageActions({ disabled, onAction }: Props) {
  // Local to each instance: `disabled` locks the buttons everywhere, but only the tapped one is
  // shown as busy.
  const [running, setRunning] = useState<MessageAction>();
  const runAction = async (action: MessageAction) => {
    setRunning(action);
    // The promise has to last until the action is over, because the busy state ends with it.
    await onAction(action);
    setRunning(undefined);
  };
  const buttonProps = (action: MessageAction) => ({
    disabled,
    busy: running === action,
    onClick: () => void runAction(action),
  });
  return (
    <div className={styles.actions}>
      <Button className={`readable ${styles.read}`} {...buttonProps("read")}>
        <MdDrafts aria-hidden="true" />
        <span>{t("punctuation")}</span>
      </Button>
      <Button className={`readable ${styles.delete}`} {...buttonProps("delete")}>
        <MdDelete aria-hidden="true" />
        <span>{t("delete")}</span>
      </Button>
    </div>
  );
}
