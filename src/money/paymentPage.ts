import { openWebFrame } from "~/controls/dialogs/webFrame";
import { findRedirect, isWebUrl, type Redirect } from "~/controls/outside/findRedirect";
import { blockTaps } from "~/controls/tapGuard";
import { settings } from "~/core/settings";
import { isBackOfficeUrl, siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { openInAppBrowser } from "~/platform/inAppBrowser";
import { openInSeparateTab } from "./openInSeparateTab";
import { refreshMoneyNowAndLater } from "./refreshMoney";

export type Payment = {
  /** A URL or HTML. */
  page: string;
  gateway?: string;
  /** The gateway redirects to these URLs when the payment has succeeded or failed. */
  exitUrls?: string[];
};

/** Whether the payment gateway only works in the device's own browser. */
export const needsExternalBrowser = (gateway = "") => gateway.toLowerCase().includes("qiangwei");

const parseHostname = (url: string) => {
  try {
    return new URL(url).hostname;
  } catch {
    return "";
  }
};

/**
 * Whether the payment has ended: the URL is the site's front page, or another page to which gateways redirect after a
 * payment.
 */
export const isPaymentEnd = (url: string, exitUrls: string[] = [], hosts = settings.paymentEndHosts) =>
  hosts.includes(parseHostname(url)) ||
  (isBackOfficeUrl(url) && new URL(url).pathname === "/") ||
  ["lastDirectTransfer", ...exitUrls].some((end) => url.toLowerCase().includes(end.toLowerCase()));

const openPaymentInApp = ({ url, fields }: Redirect, exitUrls?: string[]) =>
  openInAppBrowser(url, {
    fields,
    site: siteConfig()?.baseUrl,
    closeText: t("Close"),
    isExitPage: (page) => isPaymentEnd(page, exitUrls),
    onClosed: refreshMoneyNowAndLater,
  });

/** Opens the page where the player pays. Balances and payments are refetched when the player returns. */
export const openPayment = async ({ page, gateway, exitUrls }: Payment): Promise<void> => {
  const name = gateway || t("Payment");
  // Payment pages lose their cookies in an iframe, so the iframe is only used for HTML that isn't a redirect.
  const target = isWebUrl(page) ? { url: page.trim() } : findRedirect(page);
  if (!target) return openWebFrame({ html: page, name, onClosed: refreshMoneyNowAndLater });
  // Ignores the second tap of a double tap, which would open a second page for the same payment.
  blockTaps();
  // On Android, only the in-app browser can send form fields.
  if ((target.fields || !needsExternalBrowser(gateway)) && (await openPaymentInApp(target, exitUrls))) return;
  await openInSeparateTab(name, target.url, "paymentByTap", target.fields);
};
