/*
 * Keeps what the player enters for a gateway order and assembles the order from it. Everything
 * that depends on the channel is derived during rendering from the value of `bank`, not stored
 * separately, so limits, phone requirement and promotion display can't disagree with the selected
 * bank. The form is expected to run `checks` before it calls `fields`.
 */
import { useField, useTextField } from "~/controls/fields/useField";
import { onlyMobileNumber } from "~/core/fieldRules";
import { text } from "~/core/records/read";
import { gatewayMethods } from "../depositMethods";
import { usePromotion } from "../usePromotion";
import type { GatewayOffer } from "./gatewayOffer";
import { amountFault, amountLimits, isPhoneAsked, orderFields } from "./gatewayOrder";

export type ChosenGateway = {
  gateway: string;
  /** The back office's number for banks, e-wallets, coins or QR codes. */
  method: number;
  /** Code of the bank or e-wallet that was tapped. */
  tapped?: string;
};

/** What the player fills in, and the checks in the order in which the fields stand. */
export const useGatewayOrder = ({ gateway, method, tapped }: ChosenGateway, offer: GatewayOffer) => {
  const isCrypto = method === gatewayMethods.crypto;
  const channelOf = (chosen: string | undefined) => offer.channels.find(({ id }) => id === chosen);
  // The tapped bank wins, and the first channel of the offer stands in when nothing matches. An
  // offer without channels gives `undefined`, which the rule of `bank` refuses.
  const first =
    offer.channels.find(({ original }) => text(original.bank_code) === tapped) ?? offer.channels[0];
  const bank = useField<string | undefined, HTMLButtonElement>(first?.id, {
    rule: (id) => (channelOf(id) ? undefined : "tidak boleh kosong"),
  });
  const channel = channelOf(bank.value);
  // The amount rule below closes over these limits, so an amount is judged by the channel selected
  // in the current render.
  const limits = amountLimits(offer, channel);
  const phoneAsked = isPhoneAsked(gateway, offer, channel);
  const phone = useTextField({
    rule: (number) => (number ? undefined : "tidak boleh kosong"),
    tidy: onlyMobileNumber,
  });
  const amount = useField<number | undefined>(undefined, { rule: (typed) => amountFault(typed, limits) });
  const promotion = usePromotion();
  const terms = useField<boolean>(false, {
    rule: (accepted) => (accepted ? undefined : "Syarat dan ketentuan diperlukan"),
  });
  // Follows the order on screen. The phone number is included only when it is asked for, since its
  // rule refuses an empty value. Crypto orders skip all of these checks.
  const paid = [bank, ...(phoneAsked ? [phone] : []), amount];
  return {
    isCrypto,
    bank,
    limits,
    phoneAsked,
    phone,
    amount,
    promotion,
    /** No promotion goes with a virtual account. */
    promotionShown: !channel?.virtual,
    terms,
    // `channel` is still the old one while this runs, so the new ID is looked up again. A virtual
    // account drops the chosen promotion, which would otherwise stay in the order unseen.
    chooseBank: (id: string) => {
      bank.props.onChange(id);
      if (channelOf(id)?.virtual) promotion.clear();
    },
    checks: [...(isCrypto ? [] : paid), promotion.field, terms],
    // The phone number is blanked unless the channel asks for it, so one left over from another
    // bank isn't sent.
    fields: () =>
      orderFields({
        gateway,
        method,
        offer,
        channel,
        amount: amount.value,
        phone: phoneAsked ? phone.value : "",
        promotion: promotion.promotion?.code,
        termsAccepted: terms.value,
      }),
  };
};
