import { showDialog } from "~/controls/dialogs/dialogs";
import { openWebFrame } from "~/controls/dialogs/webFrame";
import { whileWaiting } from "~/controls/dialogs/whileWaiting";
import { isAddress, needsServer, placeBehind } from "~/controls/outside/placeBehind";
import { takeTaps } from "~/controls/shield";
import { settings } from "~/core/settings";
import { isAtSite, siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { hasInAppWindow, openInAppWindow, sendForm } from "~/platform/inAppWindow";
import { openBeside } from "./openBeside";
import { refreshMoney } from "./refreshMoney";

export type Payment = {
  /** A web address, or a document that came whole. */
  page: string;
  /** Whoever takes the money. */
  gateway?: string;
  /** Addresses that it goes to when it has succeeded or failed. */
  ends?: string[];
  /** The document whose form the page has answered. */
  sender?: string;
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
  (isAtSite(address) && new URL(address).pathname === "/") ||
  ["lastDirectTransfer", ...ends].some((end) => address.toLowerCase().includes(end.toLowerCase()));

/** A window of the device's own above the client. */
const openWindow = (address: string, ends?: string[]) =>
  openInAppWindow(address, {
    headers: { "pg-custom": siteConfig()?.baseUrl ?? "" },
    closeText: t("Close"),
    endsAt: (page) => endsPayment(page, ends),
    onClosed: refreshMoney,
  });

/** Shows where the player pays. When he comes back, all that shows his money is asked anew. */
export const openPayment = async ({ page, gateway, ends, sender = page }: Payment): Promise<void> => {
  const name = gateway || t("Payment");
  // In a frame the pages of payment companies lose their cookies, so a frame is the last choice.
  const place = isAddress(page) ? { address: page.trim() } : placeBehind(page);
  const showDocument = (html: string) => openWebFrame({ html, name, onClosed: refreshMoney });
  if (!place) return showDocument(needsServer(page) ? sender : page);
  if (place.fields && hasInAppWindow) {
    const next = await whileWaiting(
      name,
      sendForm(place.address, place.fields).catch((error: Error) => error),
    );
    // Whoever has given up waiting knows that.
    if (next === undefined) return;
    if (next === "") return showDocument(page);
    if (typeof next === "string") return openPayment({ page: next, gateway, ends, sender: page });
    return void showDialog({ kind: "message", title: "Alert", message: "paymentWaits" });
  }
  // A quick second tap would open a second page for the same money.
  takeTaps();
  if (!paysOutside(gateway) && (await openWindow(place.address, ends))) return;
  await openBeside(name, place.address, "paymentByTap", place.fields);
};
