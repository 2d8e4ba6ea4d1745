import { useQueryClient } from "@tanstack/react-query";
import { type FormEvent, useEffect, useRef } from "react";
import { Button } from "~/controls/Button";
import { AmountInput } from "~/controls/fields/AmountInput";
import { Select } from "~/controls/fields/Select";
import { useMutationSubmission } from "~/controls/fields/useMutationSubmission";
import { showToast } from "~/controls/toast";
import { requestPostJson } from "~/core/api/client";
import { byStatus, resolveOutcome } from "~/core/api/outcome";
import { goToPageKey } from "~/core/goToPageKey";
import { sessionNumber } from "~/core/session";
import { t } from "~/core/texts/texts";
import { openPayment } from "~/money/paymentPage";
import { refreshMoney } from "~/money/refreshMoney";
import { tellOutcome } from "~/money/tellOutcome";
import { AmountLimits } from "../AmountLimits";
import { DepositTerms } from "../DepositTerms";
import { MoneyForm } from "../MoneyForm";
import { PromotionChoice } from "../PromotionChoice";
import { CryptoRates } from "./CryptoRates";
import styles from "./GatewayForm.module.css";
import { channelLabel, type GatewayOffer, gatewayOfferQuery } from "./gatewayOffer";
import { loadPayment, readPayment } from "./gatewayOrder";
import { SenderPhone } from "./SenderPhone";
import { type ChosenGateway, useGatewayOrder } from "./useGatewayOrder";

type Props = ChosenGateway & {
  offer: GatewayOffer;
  /** Another offer is on its way: rates and limits change. */
  renewing: boolean;
  /** That other offer couldn't be had. */
  outdated: boolean;
  onBack: () => void;
};

/** An order for money: it is paid on a page of the gateway, which then opens. */
export function GatewayForm({ offer, renewing, outdated, onBack, ...chosen }: Props) {
  const { gateway, method } = chosen;
  const order = useGatewayOrder(chosen, offer);
  const { limits, promotion } = order;
  const element = useRef<HTMLFormElement>(null);
  const client = useQueryClient();
  const [busy, submit] = useMutationSubmission("gateway");

  const rates = JSON.stringify(offer.rates);
  const shownRates = useRef(rates);
  useEffect(() => {
    if (shownRates.current !== rates) showToast(t("ratesChanged"), { long: true });
    shownRates.current = rates;
  }, [rates]);

  const send = async () => {
    const session = sessionNumber();
    const answer = await resolveOutcome(requestPostJson("gatewaystore", order.fields()), {
      accepts: byStatus,
      unexplained: "PaymentDepositError",
    });
    if (!answer) return;
    const { outcome } = answer;
    if (outcome === "refused" || outcome === "unsent") {
      void tellOutcome(answer);
      // Only the offer is asked for anew: what was typed stays.
      return client.invalidateQueries(gatewayOfferQuery(gateway, method));
    }
    const payment = outcome === "accepted" ? readPayment(answer.all, gateway) : undefined;
    const page = payment && (await loadPayment(payment).catch(() => undefined));
    if (sessionNumber() !== session) return;
    // Whoever is elsewhere by now stays there, and no page opens over what he does.
    const isHere = element.current !== null;
    if (isHere) goToPageKey("Transfer");
    if (page && isHere) void openPayment(page);
    else {
      // Nothing is paid yet, so this is no success.
      const message = payment ? "paymentWaits" : (answer.message ?? "paymentWaits");
      void tellOutcome({ ...answer, outcome: "unknown", message }, "Transfer");
    }
    void refreshMoney();
  };

  const deposit = (event: FormEvent) => {
    event.preventDefault();
    void submit(order.checks, send);
  };

  return (
    <MoneyForm ref={element} className={styles.form} onSubmit={deposit} held={busy}>
      <h2 className={`readable ${styles.name}`}>{gatewayName(offer.name || gateway)}</h2>
      {order.isCrypto ? (
        <CryptoRates rates={offer.rates} />
      ) : (
        <>
          <Select
            {...order.bank.props}
            onChange={order.chooseBank}
            label={t("Bank")}
            placeholder={t("PleaseSelectBank")}
            entries={offer.channels.map((channel, _, all) => ({
              value: channel.id,
              label: channelLabel(channel, all),
            }))}
          />
          {order.phoneAsked && <SenderPhone {...order.phone.props} known={offer.phones} />}
          <AmountInput
            {...order.amount.props}
            {...limits}
            label={t("DepositAmount")}
            hint="0"
            note={<AmountLimits {...limits} />}
          />
        </>
      )}
      {order.promotionShown && (
        <PromotionChoice
          state={promotion}
          offered={offer.promotions}
          allowed={offer.promotionsAllowed}
          running={offer.promotionRunning}
        />
      )}
      <DepositTerms {...order.terms.props}>{t("pgTerm")}</DepositTerms>
      <div className={styles.buttons}>
        <Button className={styles.back} onClick={onBack}>
          {t("BackPg")}
        </Button>
        <Button
          type="submit"
          className={styles.deposit}
          busy={busy || renewing}
          disabled={outdated || promotion.asking}
        >
          {t("Deposit")}
        </Button>
      </div>
    </MoneyForm>
  );
}

/** What a gateway is called: its code with a capital letter, except for one that has a name. */
const gatewayName = (code: string) => {
  const name = code.toLowerCase() === "qiangwei" ? "Bank VA" : code;
  return name.charAt(0).toUpperCase() + name.slice(1).toLowerCase();
};
