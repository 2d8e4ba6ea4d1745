import { isAddress } from "~/controls/outside/findRedirect";
import { formatMoney } from "~/core/amounts";
import { requestGetParsed } from "~/core/api/client";
import { NetworkError } from "~/core/api/errors";
import { readReply } from "~/core/api/fetchData";
import { type ApiPath, encodeOnce, pathBeneath } from "~/core/api/paths";
import { object, type Raw, text } from "~/core/records/read";
import { siteConfig } from "~/core/siteState";
import { type Payment, paysOutside } from "~/money/paymentPage";
import { isAndroidApp } from "~/platform/device";
import { sendRequest } from "~/platform/http";
import { gatewayMethods } from "../depositMethods";
import { depositAmountFault } from "../manual/depositOrder";
import type { GatewayChannel, GatewayOffer } from "./gatewayOffer";

/** The narrower of what the channel and the site take. Where nobody tells, nothing limits. */
export const amountLimits = (offer: GatewayOffer, channel?: GatewayChannel) => ({
  min: Math.max(offer.min ?? 0, channel?.min ?? 0),
  max: Math.min(offer.max ?? Number.POSITIVE_INFINITY, channel?.max ?? Number.POSITIVE_INFINITY),
});

export const amountFault = (amount: number | undefined, limits: ReturnType<typeof amountLimits>) =>
  amount ? depositAmountFault(amount, limits) : "tidak boleh kosong";

const wantsPhone = (gateway: string, { method }: GatewayOffer) =>
  gateway === "zenpay88" && Number(method) === gatewayMethods.ewallet;

/** One gateway has to know from which number the money comes, unless it is paid by QR code. */
export const isPhoneAsked = (gateway: string, offer: GatewayOffer, channel?: GatewayChannel) =>
  wantsPhone(gateway, offer) &&
  offer.phones.length > 0 &&
  channel !== undefined &&
  channel.name.toLowerCase() !== "qris";

type GatewayOrder = {
  gateway: string;
  /** The way to pay that was chosen. */
  method: number;
  offer: GatewayOffer;
  channel?: GatewayChannel;
  amount?: number;
  phone: string;
  /** Code of a promotion. */
  promotion?: string;
  termsAccepted: boolean;
};

/** What "gatewaystore" is sent. The channel goes back as it came. */
export const orderFields = ({ gateway, method, offer, channel, ...entered }: GatewayOrder) => {
  const start = { gateway_method: gateway, method: offer.method || String(method) };
  const end = {
    promo_event: entered.promotion ?? "0",
    termcondition: entered.termsAccepted ? "on" : "",
  };
  const namesAccount = gateway === "pay24u";
  if (!namesAccount && method === gatewayMethods.crypto) return { ...start, ...end };
  const { bank_code = "", acc_code, standard_code, min_amount, max_amount } = channel?.original ?? {};
  return {
    ...start,
    bank_name: namesAccount ? [bank_code, acc_code].map(text).join("^^") : bank_code,
    standard: standard_code ?? null,
    min_amount: min_amount ?? null,
    max_amount: max_amount ?? null,
    deposite_amount: formatMoney(entered.amount ?? 0, ""),
    ...end,
    ...(wantsPhone(gateway, offer) && { acc_no: entered.phone }),
  };
};

/** The addresses that a gateway's form names for the way back. */
const returnUrlsIn = (form: string): string[] => {
  const page = new DOMParser().parseFromString(form, "text/html");
  const fields = page.querySelectorAll('[name="FailedURI"], [name="SuccessURI"]');
  return [...fields].flatMap((field) => field.getAttribute("value") || []);
};

/** Where an order is paid, if its answer leads anywhere. */
export const readPayment = (answer: Raw, gateway: string): Payment | undefined => {
  const data = object(answer.data) ?? {};
  const plain = (address: unknown) => text(address)?.replaceAll("\\", "");
  const written = plain(data.pg_url);
  const [host, order, sealed] = [plain(data.host), text(data.orderNo), text(data.encrypted_data)];
  const hosted = host && order && sealed && `${host}?trans_id=${encodeOnce(order)}&pay=${encodeOnce(sealed)}`;
  const page = hosted || written || text(answer.popup);
  return page ? { page, gateway, ends: returnUrlsIn(written ?? "") } : undefined;
};

const htmlIn = (body: unknown) => text(object(object(body)?.data)?.html);

/** An address that leads on may be used up by now: the player goes where it leads. */
const resolveExternalPage = async (address: string): Promise<string | undefined> => {
  try {
    const { redirectTo, body } = await sendRequest({
      method: "GET",
      address,
      timeout: 30_000,
      manualRedirect: true,
    });
    return redirectTo ?? htmlIn(JSON.parse(body));
  } catch {
    // A page, and no document in a reply: it is shown by its address.
    return undefined;
  }
};

const resolveSitePage = async (path: ApiPath): Promise<string | undefined> => {
  try {
    const reply = await requestGetParsed(path, { manualRedirect: true });
    return reply.redirectTo ?? htmlIn(readReply(reply, (body) => body));
  } catch (error) {
    // If the address leads on to another server, a browser gets no answer from there, but can open it.
    if (error instanceof NetworkError) return undefined;
    throw error;
  }
};

/**
 * Some addresses answer with the page itself, so they are asked first. Only the back office learns who asks. Foreign
 * ones are asked only on Android: a browser couldn't read their answer, and many are good for one look, the player's.
 */
export const loadPayment = async (payment: Payment): Promise<Payment> => {
  const { page, gateway } = payment;
  if (!isAddress(page) || paysOutside(gateway)) return payment;
  const path = pathBeneath(siteConfig()?.baseUrl ?? "", page);
  if (!path && !isAndroidApp) return payment;
  const next = await (path ? resolveSitePage(path) : resolveExternalPage(page));
  return next ? { ...payment, page: next } : payment;
};
