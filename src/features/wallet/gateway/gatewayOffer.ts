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
  /** A virtual account: no promotion goes with it. */
  virtual: boolean;
  /** As it came: the deposit gives it back. */
  original: Raw;
};

/** What a coin is worth. */
export type CryptoRate = { token: string; network: string; price?: number; credit?: number };

export type GatewayOffer = PromotionOffer & {
  name: string;
  method: string;
  channels: GatewayChannel[];
  rates: CryptoRate[];
  /** The site's own limits, for all channels. */
  min?: number;
  max?: number;
  phones: string[];
};

/** What may tell apart channels of one name, the plainest first. */
const marks = ["bank_code", "payment_type", "acc_code", "standard_code"];

const readChannel = (raw: Raw): GatewayChannel | undefined => {
  const name = text(raw.bank_name);
  return name === undefined
    ? undefined
    : {
        // Some have no id, and several banks one name.
        id: [idOf(raw), name, ...marks.map((mark) => text(raw[mark]))].join(" "),
        name,
        min: parseLimit(raw.min_amount),
        max: parseLimit(raw.max_amount),
        virtual: raw.payment_type === "VA",
        original: raw,
      };
};

/** A channel's name. Where others have the same, what tells it from them stands behind it, if anything does. */
export const channelLabel = ({ name, original }: GatewayChannel, channels: GatewayChannel[]): string => {
  const alike = channels.filter((other) => other.name === name);
  const differs = (mark: string) =>
    new Set(alike.map((one) => text(one.original[mark]))).size === alike.length;
  const telling = alike.length > 1 && marks.find(differs);
  const shown = telling && text(original[telling]);
  return shown && shown !== name ? `${name} (${shown})` : name;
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
    // Coins stand in the place of banks.
    channels: listOf(raw.bank, readChannel),
    rates: listOf(raw.bank, readRate),
    min: parseLimit(limits.min),
    max: parseLimit(limits.max),
    ...readPromotionOffer(raw),
    phones: texts(raw.user_hp ?? raw.userhp),
  };
};

/** Asked for each time the form opens, after each refusal, and once it is a minute old: rates and limits change. */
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
