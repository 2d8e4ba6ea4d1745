import { useQuery } from "@tanstack/react-query";
import { Button } from "~/controls/Button";
import { Loaded } from "~/controls/Loaded";
import { t } from "~/core/texts/texts";
import styles from "../DepositScreen.module.css";
import { StillSending } from "../UnderWay";
import { useMoneyUnderWay } from "../useMoneyUnderWay";
import { GatewayForm } from "./GatewayForm";
import { type GatewayOffer, gatewayOfferQuery } from "./gatewayOffer";
import type { ChosenGateway } from "./useGatewayOrder";

type Props = ChosenGateway & { onBack: () => void };

const offersNothing = ({ channels, rates }: GatewayOffer) => channels.length + rates.length === 0;

/** A deposit that a company takes on its own page and confirms at once. */
export function GatewayDeposit({ onBack, ...chosen }: Props) {
  const underWay = useMoneyUnderWay();
  const form = useQuery({ ...gatewayOfferQuery(chosen.gateway, chosen.method), enabled: !underWay });
  return (
    <>
      {underWay && !form.data && <StillSending />}
      <Loaded query={form} isEmpty={offersNothing} empty={t("gatewayOffersNothing")}>
        {(data) => (
          <GatewayForm
            {...chosen}
            offer={data}
            renewing={form.isFetching}
            outdated={form.isError}
            onBack={onBack}
          />
        )}
      </Loaded>
      {/* The form has a button of its own that leads back. */}
      {(!form.data || offersNothing(form.data)) && (
        <Button className={styles.back} onClick={onBack}>
          {t("BackPg")}
        </Button>
      )}
    </>
  );
}
