import { openWebFrame } from "~/controls/dialogs/webFrame";
import { findRedirect, isAddress, type Place } from "~/controls/outside/findRedirect";
import { blockTaps } from "~/controls/tapGuard";
import { settings } from "~/core/settings";
import { isBackOfficeUrl, siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { openInAppWindow } from "~/platform/inAppWindow";
import { openInSeparateTab } from "./openInSeparateTab";
import { refreshMoneyNowAndLater } from "./refreshMoney";

export type Payment = {
  /** A web address, or a document that came whole. */
  page: string;
  /** Whoever takes the money. */
  gateway?: string;
  /** Addresses that it goes to when it has succeeded or failed. */
  ends?: string[];
};

/** Companies whose pages work in the device's own browser only. */
export const paysOutside = (gateway = "") => gateway.toLowerCase().includes("qiangwei");

const hostOf = (address: string) => {
  try {
    return new URL(address).hostname;
  } catch {
    return "";
  }
};

/** Whether a page that the payment went to is the end of it. Most companies send the player to the site's front page. */
export const endsPayment = (address: string, ends: string[] = [], hosts = settings.paymentEndHosts) =>
  hosts.includes(hostOf(address)) ||
  (isBackOfficeUrl(address) && new URL(address).pathname === "/") ||
  ["lastDirectTransfer", ...ends].some((end) => address.toLowerCase().includes(end.toLowerCase()));

/** A window of the device's own above the client. */
const openWindow = ({ address, fields }: Place, ends?: string[]) =>
  openInAppWindow(address, {
    fields,
    site: siteConfig()?.baseUrl,
    closeText: t("Close"),
    isExitPage: (page) => endsPayment(page, ends),
    onClosed: refreshMoneyNowAndLater,
  });

/** Shows where the player pays. When he comes back, all that shows his money is asked anew. */
export const openPayment = async ({ page, gateway, ends }: Payment): Promise<void> => {
  const name = gateway || t("Payment");
  // In a frame the pages of payment companies lose their cookies, so a frame is the last choice.
  const place = isAddress(page) ? { address: page.trim() } : findRedirect(page);
  if (!place) return openWebFrame({ html: page, name, onClosed: refreshMoneyNowAndLater });
  // A quick second tap would open a second page for the same money.
  blockTaps();
  // The device's own browser can't be given a form.
  if ((place.fields || !paysOutside(gateway)) && (await openWindow(place, ends))) return;
  await openInSeparateTab(name, place.address, "paymentByTap", place.fields);
};
