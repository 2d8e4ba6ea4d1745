/*
 * Loads the offer for the chosen gateway and method and passes it to the form with the state of
 * the query. A running fetch reaches the form as `refetching`, a failed one as `outdated`. No
 * fetch starts while `useIsMoneyPending` returns true.
 */
import { useQuery } from "@tanstack/react-query";
import { Button } from "~/controls/Button";
import { QueryContent } from "~/controls/QueryContent";
import { useIsMoneyPending } from "~/controls/useSiteMutation";
import { t } from "~/core/texts/texts";
import styles from "../DepositScreen.module.css";
import { PaymentPendingMessage } from "../LoadingOverlay";
import { GatewayForm } from "./GatewayForm";
import { type GatewayOffer, gatewayOfferQuery } from "./gatewayOffer";
import type { ChosenGateway } from "./useGatewayDepositFields";

type Props = ChosenGateway & { onBack: () => void };

/**
 * Both lists are read from the same `bank` records, as channels by `bank_name` and as rates by
 * `Token`, so the offer is empty only if neither reader accepts a record.
 */
const isEmptyOffer = ({ channels, rates }: GatewayOffer) => channels.length + rates.length === 0;

/** A deposit via a payment gateway, which has its own payment page and confirms automatically. */
export function GatewayDeposit({ onBack, ...chosen }: Props) {
  const moneyPending = useIsMoneyPending();
  // Disabling the query only stops fetching. Data that is already cached stays in `form.data`.
  const form = useQuery({ ...gatewayOfferQuery(chosen.gateway, chosen.method), enabled: !moneyPending });
  return (
    <>
      {moneyPending && !form.data && <PaymentPendingMessage />}
      <QueryContent query={form} isEmpty={isEmptyOffer} empty={t("gatewayOffersNothing")}>
        {(data) => (
          <GatewayForm
            {...chosen}
            offer={data}
            refetching={form.isFetching}
            outdated={form.isError}
            onBack={onBack}
          />
        )}
      </QueryContent>
      {/* Only shown without the form, because the form has its own Back button. */}
      {(!form.data || isEmptyOffer(form.data)) && (
        <Button className={styles.back} onClick={onBack}>
          {t("BackPg")}
        </Button>
      )}
    </>
  );
}
