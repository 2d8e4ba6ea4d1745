import { beforeEach, expect, test, vi } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { offerLink } from "~/controls/dialogs/offerLink";
import { queryClient } from "~/core/api/queryClient";
import type { SiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { type InAppWindowOptions, openInAppWindow } from "~/platform/inAppWindow";
import { openAddress } from "~/platform/links";
import { endsPayment, openPayment } from "./paymentPage";

vi.mock("~/platform/inAppWindow", () => ({ openInAppWindow: vi.fn(async () => false) }));
vi.mock("~/platform/links", () => ({
  openAddress: vi.fn(async () => true),
  openBrowserTab: async () => false,
}));
vi.mock("~/controls/dialogs/offerLink", () => ({ offerLink: vi.fn() }));

const asked = vi.spyOn(queryClient, "invalidateQueries");
beforeEach(() => void vi.resetAllMocks());

test.each([
  ["https://site.example/account/lastDirectTransfer", true],
  ["https://bank.example/done?to=lastDirectTransfer", true],
  ["https://end.example/", true],
  ["https://bank.example/?from=end.example", false],
  ["https://shop.example/Thanks?order=7", true],
  ["https://bank.example/login", false],
  ["https://site.example/?status=paid", true],
  ["https://site.example/pay/7", false],
])("%s ends a payment: %s", (address, ends) => {
  useSiteState.setState({ config: { baseUrl: "https://site.example/api/" } as SiteConfig });
  expect(endsPayment(address, ["https://shop.example/thanks"], ["end.example"])).toBe(ends);
});

test("the device's window closes at the end of the payment", async () => {
  let window: InAppWindowOptions = {};
  vi.mocked(openInAppWindow).mockImplementationOnce(async (_, options = {}) => {
    window = options;
    return true;
  });
  await openPayment({ page: "https://bank.example/pay", gateway: "pay24u" });
  expect(window.isExitPage?.("https://bank.example/code")).toBe(false);
  expect(window.isExitPage?.("https://site.example/lastDirectTransfer")).toBe(true);
  expect(openAddress).not.toHaveBeenCalled();
});

test("a blocked tab is offered as a link; each look back at the client asks for the money anew", async () => {
  vi.mocked(openAddress).mockResolvedValueOnce(false);
  await openPayment({ page: "https://bank.example/", gateway: "QiangWei VA" });
  expect(openInAppWindow).not.toHaveBeenCalled();
  expect(offerLink).toHaveBeenCalledWith(
    "QiangWei VA",
    "https://bank.example/",
    expect.any(String),
    undefined,
  );
  expect(asked).not.toHaveBeenCalled();
  document.dispatchEvent(new Event("visibilitychange"));
  expect(asked).toHaveBeenCalledWith({ queryKey: ["getBal"] });
});

const form = `<form method="post" action="https://bank.example/"></form><script>document.forms[0].submit()</script>`;

test("a document that only sends a form on is sent into a tab", async () => {
  await openPayment({ page: form });
  expect(openAddress).toHaveBeenCalledWith("https://bank.example/", { fields: [] });
});

test("Android: a form takes the window, also of a company whose addresses go to the device's browser", async () => {
  vi.mocked(openInAppWindow).mockResolvedValueOnce(true);
  await openPayment({ page: form, gateway: "qiangwei" });
  expect(openInAppWindow).toHaveBeenCalledWith(
    "https://bank.example/",
    expect.objectContaining({ fields: [] }),
  );
  expect(openAddress).not.toHaveBeenCalled();
});

test("a page that came whole never becomes an address", async () => {
  await openPayment({ page: "javascript:alert(1)", gateway: "shop" });
  expect(openAddress).not.toHaveBeenCalled();
  expect(useDialogs.getState().dialogs.at(-1)?.content).toMatchObject({
    kind: "web",
    html: "javascript:alert(1)",
    address: undefined,
  });
});
