/*
 * Shows the fields for a deposit, sends the order and leads the player on to the payment. Values,
 * checks and request fields come from `useGatewayDepositFields`, while the response goes through
 * `readPayment` and `loadPayment` before a page opens. A refused or unsent order keeps the form
 * open and refetches the offer. Other outcomes leave the form, if it is still open, for the
 * "Transfer" page. The session number and the form's ref are checked after the requests, because
 * both may have changed by then.
 */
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
import { showOutcome } from "~/money/showOutcome";
import { AmountLimits } from "../AmountLimits";
import { DepositTerms } from "../DepositTerms";
import { MoneyForm } from "../MoneyForm";
import { PromotionChoice } from "../PromotionChoice";
import { CryptoRates } from "./CryptoRates";
import styles from "./GatewayForm.module.css";
import { formatChannelName, type GatewayOffer, gatewayOfferQuery } from "./gatewayOffer";
import { loadPayment, readPayment } from "./gatewayOrder";
import { SenderPhone } from "./SenderPhone";
import { type ChosenGateway, useGatewayDepositFields } from "./useGatewayDepositFields";

type Props = ChosenGateway & {
  offer: GatewayOffer;
  /** The offer is being refetched, because rates and limits may have changed. */
  refetching: boolean;
  /** The refetch has failed, so rates and limits may be outdated. */
  outdated: boolean;
  onBack: () => void;
};

/** Form for a deposit via a payment gateway. After it is sent, the gateway's payment page opens. */
export function GatewayForm({ offer, refetching, outdated, onBack, ...chosen }: Props) {
  const { gateway, method } = chosen;
  const fields = useGatewayDepositFields(chosen, offer);
  const { limits, promotion } = fields;
  // React sets this to null when the form is unmounted, which is how `send` notices that the
  // player has left.
  const element = useRef<HTMLFormElement>(null);
  const client = useQueryClient();
  const [busy, submit] = useMutationSubmission("gateway");

  // Compared as text, so that a refetch with equal rates in a new array doesn't count as a change.
  // A price that goes from 0.99875 to 0.999 does.
  const rates = JSON.stringify(offer.rates);
  // Starts with the rates of the first render, so opening the form shows no toast.
  const shownRates = useRef(rates);
  useEffect(() => {
    if (shownRates.current !== rates) showToast(t("ratesChanged"), { long: true });
    shownRates.current = rates;
  }, [rates]);

  const send = async () => {
    // Has to be read before the first `await`, so that it belongs to the session that sent the
    // order.
    const session = sessionNumber();
    const result = await resolveOutcome(requestPostJson("gatewaystore", fields.buildRequestFields()), {
      accepts: byStatus,
      refusedMessage: "PaymentDepositError",
    });
    if (!result) return;
    const { outcome } = result;
    if (outcome === "refused" || outcome === "unsent") {
      void showOutcome(result);
      // Refetches the offer. The form stays open and keeps its input.
      return client.invalidateQueries(gatewayOfferQuery(gateway, method));
    }
    // Only an accepted order is searched for a payment page. Any other outcome that gets here ends
    // in the message below.
    const payment = outcome === "accepted" ? readPayment(result.all, gateway) : undefined;
    // A failure to load the page must not look like a failed deposit, because the order has
    // already been accepted. It leaves `page` undefined, and the player is told that the payment
    // waits.
    const page = payment && (await loadPayment(payment).catch(() => undefined));
    // After a change of session, the result belongs to the earlier one, so it opens no page, shows
    // no message and refreshes nothing.
    if (sessionNumber() !== session) return;
    // If the player has left this form in the meantime, no other page opens.
    const isFormOpen = element.current !== null;
    if (isFormOpen) goToPageKey("Transfer");
    if (page && isFormOpen) void openPayment(page);
    else {
      // Not shown as a success, because nothing has been paid yet.
      const message = payment ? "paymentWaits" : (result.message ?? "paymentWaits");
      // The server's own message is used only if no payment was found. If there is a payment, but
      // its page didn't load or the form was closed, the text is "paymentWaits".
      void showOutcome({ ...result, outcome: "unknown", message }, "Transfer");
    }
    // Runs whether or not a payment page has opened, and isn't awaited.
    void refreshMoney();
  };

  const deposit = (event: FormEvent) => {
    event.preventDefault();
    void submit(fields.checks, send);
  };

  return (
    <MoneyForm ref={element} className={styles.form} onSubmit={deposit} blocked={busy}>
      <h2 className={`readable ${styles.name}`}>{formatGatewayName(offer.name || gateway)}</h2>
      {fields.isCrypto ? (
        <CryptoRates rates={offer.rates} />
      ) : (
        <>
          <Select
            {...fields.bank.props}
            onChange={fields.chooseBank}
            label={t("Bank")}
            placeholder={t("PleaseSelectBank")}
            entries={offer.channels.map((channel, _, all) => ({
              value: channel.id,
              label: formatChannelName(channel, all),
            }))}
          />
          {fields.phoneRequired && <SenderPhone {...fields.phone.props} savedNumbers={offer.phones} />}
          <AmountInput
            {...fields.amount.props}
            {...limits}
            label={t("DepositAmount")}
            hint="0"
            note={<AmountLimits {...limits} />}
          />
        </>
      )}
      {fields.promotionShown && (
        <PromotionChoice
          state={promotion}
          offered={offer.promotions}
          allowed={offer.promotionsAllowed}
          running={offer.promotionRunning}
        />
      )}
      <DepositTerms {...fields.terms.props}>{t("pgTerm")}</DepositTerms>
      <div className={styles.buttons}>
        <Button className={styles.back} onClick={onBack}>
          {t("BackPg")}
        </Button>
        <Button
          type="submit"
          className={styles.deposit}
          busy={busy || refetching}
          disabled={outdated || promotion.checking}
        >
          {t("Deposit")}
        </Button>
      </div>
    </MoneyForm>
  );
}

/** Returns the gateway's name with a capital first letter. One gateway is known to players by another name. */
const formatGatewayName = (code: string) => {
  const name = code.toLowerCase() === "qiangwei" ? "Bank VA" : code;
  // Lowercases the rest too, so "ZENPAY88" becomes "Zenpay88".
  return name.charAt(0).toUpperCase() + name.slice(1).toLowerCase();
};
