import { Button } from "~/controls/Button";
import { LoadFailure } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import { DepositFormView } from "../DepositFormView";
import styles from "../DepositScreen.module.css";
import { LoadingOverlay, StillSending } from "../LoadingOverlay";
import { ManualForm } from "./ManualForm";
import { useManualDeposit } from "./useManualDeposit";

type Props = {
  channel: DepositChannel;
  /** Id of the account that was tapped. */
  first: string;
  accounts: AccountOption[];
  onBack: () => void;
};

/** A deposit to an account of the site, which its staff look for. Until it is ready the cards stay in sight. */
export function ManualDeposit({ channel, first, accounts, onBack }: Props) {
  const state = useManualDeposit({ channel, first, onRefuse: onBack });
  const { held, opened, error, busy, retry, form } = state;
  if (opened && form.data)
    return (
      <DepositFormView>
        {form.isError && <LoadFailure error={form.error} busy={busy} onRetry={retry} />}
        <ManualForm channel={channel} accounts={accounts} state={state} form={form.data} onBack={onBack} />
      </DepositFormView>
    );
  if (!error && !held) return <LoadingOverlay />;
  return (
    <DepositFormView>
      {held ? <StillSending /> : <LoadFailure error={error} busy={busy} onRetry={retry} />}
      <Button className={styles.back} onClick={onBack}>
        {t("Back")}
      </Button>
    </DepositFormView>
  );
}
