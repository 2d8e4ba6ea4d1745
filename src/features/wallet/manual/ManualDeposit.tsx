import { Button } from "~/controls/Button";
import { LoadFailure } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import { DepositFormView } from "../DepositFormView";
import styles from "../DepositScreen.module.css";
import { LoadingOverlay, PaymentPendingMessage } from "../LoadingOverlay";
import { ManualForm } from "./ManualForm";
import { useManualDeposit } from "./useManualDeposit";

type Props = {
  channel: DepositChannel;
  /** ID of the site's account that the player tapped. */
  initialAccountId: string;
  accounts: AccountOption[];
  onBack: () => void;
};

/**
 * A deposit to one of the site's accounts. The site's staff confirm it. The list of deposit methods stays visible while
 * the form is loading.
 */
export function ManualDeposit({ channel, initialAccountId, accounts, onBack }: Props) {
  const state = useManualDeposit({ channel, initialAccountId, onUnavailable: onBack });
  const { paymentPending, opened, error, busy, retry, form } = state;
  if (opened && form.data)
    return (
      <DepositFormView>
        {form.isError && <LoadFailure error={form.error} busy={busy} onRetry={retry} />}
        <ManualForm channel={channel} accounts={accounts} state={state} form={form.data} onBack={onBack} />
      </DepositFormView>
    );
  if (!error && !paymentPending) return <LoadingOverlay />;
  return (
    <DepositFormView>
      {paymentPending ? <PaymentPendingMessage /> : <LoadFailure error={error} busy={busy} onRetry={retry} />}
      <Button className={styles.back} onClick={onBack}>
        {t("Back")}
      </Button>
    </DepositFormView>
  );
}
