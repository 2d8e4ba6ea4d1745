import { queryOptions } from "@tanstack/react-query";
import { parseLimit } from "~/core/amounts";
import { fetchData } from "~/core/api/fetchData";
import { withQuery } from "~/core/api/paths";
import { staleAfterMinute } from "~/core/api/queryClient";
import { decimal, idOf, listOf, object, type Raw, text, texts } from "~/core/records/read";
import { type PromotionOffer, readPromotionOffer } from "../depositPromotions";

/** A bank, e-wallet or QR code of a gateway. */
export type GatewayChannel = {
  id: string;
  name: string;
  min?: number;
  max?: number;
  /** A virtual account, which allows no promotions. */
  virtual: boolean;
  /** The raw record. An order has to send some of its fields back. */
  original: Raw;
};

/** Rates for one token: `price` in USD, `credit` in the site's currency. */
export type CryptoRate = { token: string; network: string; price?: number; credit?: number };

export type GatewayOffer = PromotionOffer & {
  name: string;
  method: string;
  channels: GatewayChannel[];
  rates: CryptoRate[];
  /** Limits of the site, which apply to all channels. */
  min?: number;
  max?: number;
  phones: string[];
};

/** Fields that can distinguish channels with the same name, the most readable first. */
const distinguishingFields = ["bank_code", "payment_type", "acc_code", "standard_code"];

const readChannel = (raw: Raw): GatewayChannel | undefined => {
  const name = text(raw.bank_name);
  return name === undefined
    ? undefined
    : {
        // Combines several fields, because some records have no ID, and several banks may have the same name.
        id: [idOf(raw), name, ...distinguishingFields.map((field) => text(raw[field]))].join(" "),
        name,
        min: parseLimit(raw.min_amount),
        max: parseLimit(raw.max_amount),
        virtual: raw.payment_type === "VA",
        original: raw,
      };
};

/** Name of a channel. If several channels have the same name, a field that distinguishes them is added in brackets. */
export const formatChannelName = ({ name, original }: GatewayChannel, channels: GatewayChannel[]): string => {
  const sameName = channels.filter((other) => other.name === name);
  const isDistinct = (field: string) =>
    new Set(sameName.map((one) => text(one.original[field]))).size === sameName.length;
  const distinguishingField = sameName.length > 1 && distinguishingFields.find(isDistinct);
  const detail = distinguishingField && text(original[distinguishingField]);
  return detail && detail !== name ? `${name} (${detail})` : name;
};

const readRate = (raw: Raw): CryptoRate | undefined => {
  const token = text(raw.Token);
  return token === undefined
    ? undefined
    : {
        token,
        network: text(raw.Network) ?? "",
        price: decimal(raw.Price_Deposit),
        credit: decimal(raw.Estimate_Given_Credit),
      };
};

export const readGatewayOffer = (value: unknown): GatewayOffer | undefined => {
  const raw = object(value);
  if (!raw) return undefined;
  const limits = object(raw.bank_setting) ?? {};
  return {
    name: text(raw.gateway) ?? "",
    method: text(raw.method) ?? "",
    // For crypto, this list contains tokens instead of banks.
    channels: listOf(raw.bank, readChannel),
    rates: listOf(raw.bank, readRate),
    min: parseLimit(limits.min),
    max: parseLimit(limits.max),
    ...readPromotionOffer(raw),
    phones: texts(raw.user_hp ?? raw.userhp),
  };
};

/**
 * Refetched when the form opens, and when the player returns after more than a minute, because rates and limits change.
 */
export const gatewayOfferQuery = (gateway: string, method: number) =>
  queryOptions({
    ...staleAfterMinute,
    queryKey: ["account/load_deposit_form", gateway, method],
    queryFn: () =>
      fetchData(
        withQuery("account/load_deposit_form", { isgateway: gateway, method, provider: 0, pgmethod: 0 }),
        readGatewayOffer,
      ),
  });
