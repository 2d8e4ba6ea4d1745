import { useQuery } from "@tanstack/react-query";
import { Button } from "~/controls/Button";
import { QueryContent } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import styles from "../DepositScreen.module.css";
import { StillSending } from "../LoadingOverlay";
import { useIsMoneyPending } from "../useIsMoneyPending";
import { GatewayForm } from "./GatewayForm";
import { type GatewayOffer, gatewayOfferQuery } from "./gatewayOffer";
import type { ChosenGateway } from "./useGatewayOrder";

type Props = ChosenGateway & { onBack: () => void };

const offersNothing = ({ channels, rates }: GatewayOffer) => channels.length + rates.length === 0;

/** A deposit that a company takes on its own page and confirms at once. */
export function GatewayDeposit({ onBack, ...chosen }: Props) {
  const underWay = useIsMoneyPending();
  const form = useQuery({ ...gatewayOfferQuery(chosen.gateway, chosen.method), enabled: !underWay });
  return (
    <>
      {underWay && !form.data && <StillSending />}
      <QueryContent query={form} isEmpty={offersNothing} empty={t("gatewayOffersNothing")}>
        {(data) => (
          <GatewayForm
            {...chosen}
            offer={data}
            renewing={form.isFetching}
            outdated={form.isError}
            onBack={onBack}
          />
        )}
      </QueryContent>
      {/* The form has a button of its own that leads back. */}
      {(!form.data || offersNothing(form.data)) && (
        <Button className={styles.back} onClick={onBack}>
          {t("BackPg")}
        </Button>
      )}
    </>
  );
}
