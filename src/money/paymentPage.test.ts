/*
 * Checks which URLs end a payment, and where `openPayment` shows a payment page: in the in-app
 * browser, a new tab, a link offered to the player or a dialog. The platform modules are mocked,
 * so nothing really opens, and the value a mock returns tells the code whether its way of opening
 * worked. Tests override that value once to steer the code to the next way.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { offerLink } from "~/controls/dialogs/offerLink";
import { queryClient } from "~/core/api/queryClient";
import type { SiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { type InAppBrowserOptions, openInAppBrowser } from "~/platform/inAppBrowser";
import { openUrl } from "~/platform/links";
import { isPaymentEnd, openPayment } from "./paymentPage";

// Vitest moves `vi.mock` calls above the imports, so `paymentPage` already receives the mocks. The
// factories therefore can't use ordinary constants of this file.
vi.mock("~/platform/inAppBrowser", () => ({ openInAppBrowser: vi.fn(async () => false) }));
vi.mock("~/platform/links", () => ({
  openUrl: vi.fn(async () => true),
  openBrowserTab: async () => false,
}));
vi.mock("~/controls/dialogs/offerLink", () => ({ offerLink: vi.fn() }));

const invalidateQueries = vi.spyOn(queryClient, "invalidateQueries");
// Clears the recorded calls, otherwise the `not.toHaveBeenCalled` checks would see calls of
// earlier tests.
beforeEach(() => void vi.resetAllMocks());

const endsPayment = (url: string) => {
  useSiteState.setState({ config: { baseUrl: "https://site.example/api/" } as SiteConfig });
  return isPaymentEnd(url, ["https://shop.example/thanks"], ["end.example"]);
};

// "/Thanks?order=7" matches the listed "/thanks", so neither letter case nor an added query may
// matter.
test.each([
  "https://site.example/account/lastDirectTransfer",
  "https://bank.example/done?to=lastDirectTransfer",
  "https://end.example/",
  "https://shop.example/Thanks?order=7",
  "https://site.example/?status=paid",
])("the URL %j ends the payment", (url) => {
  expect(endsPayment(url)).toBe(true);
});

// A host listed as an end counts only as the URL's own host, not inside a query. The site's own
// host isn't enough either: "/pay/7" is still part of the payment.
test.each([
  "https://bank.example/?from=end.example",
  "https://bank.example/login",
  "https://site.example/pay/7",
])("the URL %j doesn't end the payment", (url) => {
  expect(endsPayment(url)).toBe(false);
});

test("the in-app browser closes when the payment has ended", async () => {
  // Starts empty, so if the in-app browser is never opened, `isExitPage?.()` gives `undefined` and
  // the checks below fail.
  let window: InAppBrowserOptions = {};
  vi.mocked(openInAppBrowser).mockImplementationOnce(async (_, options = {}) => {
    window = options;
    return true;
  });
  await openPayment({ page: "https://bank.example/pay", gateway: "pay24u" });
  expect(window.isExitPage?.("https://bank.example/code")).toBe(false);
  expect(window.isExitPage?.("https://site.example/lastDirectTransfer")).toBe(true);
  expect(openUrl).not.toHaveBeenCalled();
});

test("offers a link if the new tab is blocked, and refetches balances when the player returns", async () => {
  // With `openBrowserTab` mocked to return false as well, both ways of opening a tab fail and only
  // the link remains.
  vi.mocked(openUrl).mockResolvedValueOnce(false);
  await openPayment({ page: "https://bank.example/", gateway: "QiangWei VA" });
  expect(openInAppBrowser).not.toHaveBeenCalled();
  expect(offerLink).toHaveBeenCalledWith(
    "QiangWei VA",
    "https://bank.example/",
    expect.any(String),
    undefined,
  );
  // The refetch has to wait for the player's return, which the `visibilitychange` event simulates.
  expect(invalidateQueries).not.toHaveBeenCalled();
  document.dispatchEvent(new Event("visibilitychange"));
  expect(invalidateQueries).toHaveBeenCalledWith({ queryKey: ["getBal"] });
});

/**
 * Meets the conditions of `formIn`: a single form with an absolute address, a script that submits
 * it, and nothing for the player to see. It has no inputs, so `fields` is an empty array.
 */
const form = `<form method="post" action="https://bank.example/"></form><script>document.forms[0].submit()</script>`;

test("if a payment page only submits a form, the client posts that form to a new tab instead", async () => {
  await openPayment({ page: form });
  expect(openUrl).toHaveBeenCalledWith("https://bank.example/", { fields: [] });
});

test("on Android, forms open in the in-app browser, even for gateways that need the device's browser", async () => {
  // Returning true means that the in-app browser has opened. `openUrl` must not run after that, or
  // the form would be sent twice.
  vi.mocked(openInAppBrowser).mockResolvedValueOnce(true);
  await openPayment({ page: form, gateway: "qiangwei" });
  expect(openInAppBrowser).toHaveBeenCalledWith(
    "https://bank.example/",
    expect.objectContaining({ fields: [] }),
  );
  expect(openUrl).not.toHaveBeenCalled();
});

test("shows a payment document as HTML, even if its text is a `javascript:` URL", async () => {
  await openPayment({ page: "javascript:alert(1)", gateway: "shop" });
  expect(openUrl).not.toHaveBeenCalled();
  expect(useDialogs.getState().dialogs.at(-1)?.content).toMatchObject({
    kind: "web",
    html: "javascript:alert(1)",
    url: undefined,
  });
});
