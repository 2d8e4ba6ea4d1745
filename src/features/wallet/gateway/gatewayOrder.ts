import { isWebUrl } from "~/controls/outside/findRedirect";
import { formatMoney } from "~/core/amounts";
import { requestGetParsed } from "~/core/api/client";
import { NetworkError } from "~/core/api/errors";
import { readResponse } from "~/core/api/fetchData";
import { type ApiPath, encodeOnce, toApiPath } from "~/core/api/paths";
import { object, type Raw, text } from "~/core/records/read";
import { siteConfig } from "~/core/siteState";
import { needsExternalBrowser, type Payment } from "~/money/paymentPage";
import { isAndroidApp } from "~/platform/device";
import { sendRequest } from "~/platform/http";
import { gatewayMethods } from "../depositMethods";
import { depositAmountError } from "../manual/depositOrder";
import type { GatewayChannel, GatewayOffer } from "./gatewayOffer";

/** The stricter limits of the channel and the site. Limits that aren't set are ignored. */
export const getAmountLimits = (offer: GatewayOffer, channel?: GatewayChannel) => ({
  min: Math.max(offer.min ?? 0, channel?.min ?? 0),
  max: Math.min(offer.max ?? Number.POSITIVE_INFINITY, channel?.max ?? Number.POSITIVE_INFINITY),
});

export const amountError = (amount: number | undefined, limits: ReturnType<typeof getAmountLimits>) =>
  amount ? depositAmountError(amount, limits) : "tidak boleh kosong";

const acceptsPhone = (gateway: string, { method }: GatewayOffer) =>
  gateway === "zenpay88" && Number(method) === gatewayMethods.ewallet;

/**
 * Whether the form asks for the sender's phone number. One gateway needs it for e-wallets, but not for QR codes or for
 * players without saved numbers.
 */
export const isPhoneRequired = (gateway: string, offer: GatewayOffer, channel?: GatewayChannel) =>
  acceptsPhone(gateway, offer) &&
  offer.phones.length > 0 &&
  channel !== undefined &&
  channel.name.toLowerCase() !== "qris";

type GatewayOrder = {
  gateway: string;
  /** Number of the chosen payment method in the back office. */
  method: number;
  offer: GatewayOffer;
  channel?: GatewayChannel;
  amount?: number;
  phone: string;
  /** Code of a promotion. */
  promotion?: string;
  termsAccepted: boolean;
};

/** Fields of the "gatewaystore" request. Some of them are copied unchanged from the channel's record. */
export const buildOrderFields = ({ gateway, method, offer, channel, ...entered }: GatewayOrder) => {
  const start = { gateway_method: gateway, method: offer.method || String(method) };
  const end = {
    promo_event: entered.promotion ?? "0",
    termcondition: entered.termsAccepted ? "on" : "",
  };
  const includesAccount = gateway === "pay24u";
  if (!includesAccount && method === gatewayMethods.crypto) return { ...start, ...end };
  const { bank_code = "", acc_code, standard_code, min_amount, max_amount } = channel?.original ?? {};
  return {
    ...start,
    bank_name: includesAccount ? [bank_code, acc_code].map(text).join("^^") : bank_code,
    standard: standard_code ?? null,
    min_amount: min_amount ?? null,
    max_amount: max_amount ?? null,
    deposite_amount: formatMoney(entered.amount ?? 0, ""),
    ...end,
    ...(acceptsPhone(gateway, offer) && { acc_no: entered.phone }),
  };
};

const findExitUrls = (form: string): string[] => {
  const page = new DOMParser().parseFromString(form, "text/html");
  const fields = page.querySelectorAll('[name="FailedURI"], [name="SuccessURI"]');
  return [...fields].flatMap((field) => field.getAttribute("value") || []);
};

/** Finds the payment page in the response to an order. Returns `undefined` if there is none. */
export const readPayment = (result: Raw, gateway: string): Payment | undefined => {
  const data = object(result.data) ?? {};
  const removeBackslashes = (url: unknown) => text(url)?.replaceAll("\\", "");
  const urlOrForm = removeBackslashes(data.pg_url);
  const [host, order, encrypted] = [
    removeBackslashes(data.host),
    text(data.orderNo),
    text(data.encrypted_data),
  ];
  const hostedUrl =
    host && order && encrypted && `${host}?trans_id=${encodeOnce(order)}&pay=${encodeOnce(encrypted)}`;
  const page = hostedUrl || urlOrForm || text(result.popup);
  return page ? { page, gateway, exitUrls: findExitUrls(urlOrForm ?? "") } : undefined;
};

const readHtml = (body: unknown) => text(object(object(body)?.data)?.html);

/**
 * Requests a URL of another server, and returns the target of its redirect or the HTML in its response. The payment
 * continues with this result, because the URL may be single-use, and this request has used it.
 */
const resolveExternalPage = async (url: string): Promise<string | undefined> => {
  try {
    const { redirectTo, body } = await sendRequest({
      method: "GET",
      url,
      timeout: 30_000,
      manualRedirect: true,
    });
    return redirectTo ?? readHtml(JSON.parse(body));
  } catch {
    // There is no response, or it isn't JSON but a normal web page. The player opens the URL itself.
    return undefined;
  }
};

const resolveSitePage = async (path: ApiPath): Promise<string | undefined> => {
  try {
    const response = await requestGetParsed(path, { manualRedirect: true });
    return response.redirectTo ?? readHtml(readResponse(response, (body) => body));
  } catch (error) {
    // The URL has probably redirected to another server. The client can't read that response, but the player can open
    // the URL.
    if (error instanceof NetworkError) return undefined;
    throw error;
  }
};

/**
 * Requests the payment's URL before it is opened, because some URLs return the payment page inside JSON. Only requests
 * to the back office have session headers. URLs of other servers are only requested on Android, because a browser
 * couldn't read the response, and many are single-use.
 */
export const loadPayment = async (payment: Payment): Promise<Payment> => {
  const { page, gateway } = payment;
  if (!isWebUrl(page) || needsExternalBrowser(gateway)) return payment;
  const path = toApiPath(siteConfig()?.baseUrl ?? "", page);
  if (!path && !isAndroidApp) return payment;
  const next = await (path ? resolveSitePage(path) : resolveExternalPage(page));
  return next ? { ...payment, page: next } : payment;
};
