/*
 * Holds the state of a gateway deposit form and turns it into the fields of the order. The
 * selected bank determines the channel, and the channel feeds the amount limits, the need for a
 * phone number and the display of promotions, so these follow each change of bank on the next
 * render. `checks` should pass before `buildRequestFields` is called, because that function hands
 * over the current values as they are.
 */
import { useField, useTextField } from "~/controls/fields/useField";
import { cleanMobileNumber } from "~/core/fieldRules";
import { text } from "~/core/records/read";
import { gatewayMethods } from "../depositMethods";
import { usePromotion } from "../usePromotion";
import type { GatewayOffer } from "./gatewayOffer";
import { amountError, buildOrderFields, getAmountLimits, isPhoneRequired } from "./gatewayOrder";

export type ChosenGateway = {
  gateway: string;
  /** Number of the payment method in the back office. */
  method: number;
  /** Code of the bank or e-wallet that the player tapped. */
  bankCode?: string;
};

/** Fields of the form. `checks` lists the fields to validate, in the order in which they are shown. */
export const useGatewayDepositFields = (
  { gateway, method, bankCode }: ChosenGateway,
  offer: GatewayOffer,
) => {
  const isCrypto = method === gatewayMethods.crypto;
  const findChannel = (chosen: string | undefined) => offer.channels.find(({ id }) => id === chosen);
  // If no channel has the tapped bank code, the first one is preselected. With no channels at all
  // this is `undefined`, and the rule of `bank` then reports an error.
  const initialChannel =
    offer.channels.find(({ original }) => text(original.bank_code) === bankCode) ?? offer.channels[0];
  const bank = useField<string | undefined, HTMLButtonElement>(initialChannel?.id, {
    rule: (id) => (findChannel(id) ? undefined : "tidak boleh kosong"),
  });
  const channel = findChannel(bank.value);
  const limits = getAmountLimits(offer, channel);
  const phoneRequired = isPhoneRequired(gateway, offer, channel);
  const phone = useTextField({
    rule: (number) => (number ? undefined : "tidak boleh kosong"),
    sanitize: cleanMobileNumber,
  });
  const amount = useField<number | undefined>(undefined, { rule: (typed) => amountError(typed, limits) });
  const promotion = usePromotion();
  const terms = useField<boolean>(false, {
    rule: (accepted) => (accepted ? undefined : "Syarat dan ketentuan diperlukan"),
  });
  // An empty phone number fails its own rule, so the field takes part only while it is required.
  // For crypto, `checks` leaves out this whole list and keeps just the promotion and the terms.
  const paymentFields = [bank, ...(phoneRequired ? [phone] : []), amount];
  return {
    isCrypto,
    bank,
    limits,
    phoneRequired,
    phone,
    amount,
    promotion,
    /** `false` for virtual accounts, because they allow no promotions. */
    promotionShown: !channel?.virtual,
    terms,
    // Looks up the new ID itself, because `channel` still belongs to the render before the change.
    // Without the clearing, a promotion chosen earlier would go out with a virtual account
    // although its field is no longer shown.
    chooseBank: (id: string) => {
      bank.props.onChange(id);
      if (findChannel(id)?.virtual) promotion.clear();
    },
    checks: [...(isCrypto ? [] : paymentFields), promotion.field, terms],
    // A number typed for an earlier channel may still be in the field, so an empty string is sent
    // when no phone number is required.
    buildRequestFields: () =>
      buildOrderFields({
        gateway,
        method,
        offer,
        channel,
        amount: amount.value,
        phone: phoneRequired ? phone.value : "",
        promotion: promotion.promotion?.code,
        termsAccepted: terms.value,
      }),
  };
};
