import { createHash } from "node:crypto";
import type { Context, Hono } from "hono";
import { html, raw } from "hono/html";
import { isKnownProvider } from "./accountProviders.ts";
import { getCheckoutUrl, usesExternalGateway } from "./externalGateway.ts";
import { formatAmount, settleTransaction } from "./money.ts";
import { renderPlainPage } from "./plainPage.ts";
import type { Site } from "./site.ts";
import { getImageUrl } from "./staticFiles.ts";
import type { Transaction } from "./transactions.ts";

const getOrigin = (c: Context) => new URL(c.req.url).origin;

/** URL of the page where the player pays or cancels a deposit. */
export const getPaymentUrl = (c: Context, { id }: Pick<Transaction, "id">) =>
  `${getOrigin(c)}/site/pay/${id}`;

/** Signature that `/site/pay` requires as the parameter `pay`. Some of its characters have to be percent-encoded. */
const createSignature = ({ id }: Transaction) =>
  `+${createHash("sha256").update(`order ${id}`).digest("base64")}`;

/** Pages to which the gateway "quickpay" redirects players after they have paid or cancelled. */
const returnPaths = { pay: "/site/pay/thanks", cancel: "/site/pay/sorry" };

/**
 * Response fields of a gateway with the `pay_mode` "form". The client builds the payment page's URL from `host`,
 * `orderNo` and `encrypted_data`, and only reads the exit URLs from the form in `pg_url`.
 */
export const createPaymentForm = (c: Context, transaction: Transaction) => ({
  pay_mode: "form",
  host: `${getOrigin(c)}/site/pay`,
  orderNo: String(transaction.id),
  encrypted_data: createSignature(transaction),
  pg_url: `<form method="post"><input type="hidden" name="FailedURI" value="${getOrigin(c)}${returnPaths.cancel}"><input type="hidden" name="SuccessURI" value="${getOrigin(c)}${returnPaths.pay}"></form>`,
});

/** Copies without the clipboard API, which pages on plain HTTP don't have. */
const copyScript = `
copy.onclick = () => {
  getSelection().selectAllChildren(number);
  if (document.execCommand("copy")) copy.textContent = "Copied";
};
`;

/** Shows a QR code, or the number of a bank account or e-wallet. */
const renderDestination = (c: Context, { id, channel = "QRIS" }: Transaction) =>
  channel === "QRIS"
    ? html`<p>Scan this code to pay</p>
<img src="${getImageUrl(c, `ewallet_qr/order-${id}-480x480.png`)}" alt="QR code" width="240" height="240">`
    : html`<p>Transfer to ${channel}</p>
<b id="number">${isKnownProvider("7", channel) ? "0812" : "8808"} ${id}</b>
<button id="copy">Copy</button>
<script>${raw(copyScript)}</script>`;

/** All URLs are absolute, so that the HTML doesn't depend on the URL at which it's shown. */
export const renderPaymentPage = (c: Context, transaction: Transaction) =>
  transaction.status === "pending"
    ? renderPlainPage(
        `Pay IDR ${formatAmount(transaction.amount)}`,
        html`${renderDestination(c, transaction)}
<small>Order ${transaction.id}</small>
<form method="post" action="${getPaymentUrl(c, transaction)}">
<button name="choice" value="pay">I have paid</button>
<button name="choice" value="cancel">Cancel</button>
</form>`,
        html`<img src="${getImageUrl(c, `bank/${transaction.method}-300x120.png`)}" alt="${transaction.method}" width="150" height="60">`,
      )
    : renderPlainPage("Nothing to pay", html`<p>This order is ${transaction.status}.</p>`);

export const addPaymentPages = (app: Hono, site: Site) => {
  const findTransaction = (id = "") =>
    site.transactions.find((transaction) => String(transaction.id) === id && transaction.paymentUrl);

  const sendPaymentPage = (c: Context, transaction: Transaction | undefined) =>
    transaction
      ? c.html(renderPaymentPage(c, transaction))
      : c.html(renderPlainPage("Unknown order", html`<p>There is nothing to pay.</p>`), 404);

  const renderResultPage = (isPaid: boolean) =>
    renderPlainPage(
      isPaid ? "Thank you" : "Cancelled",
      html`<p>You can close this page and go back to the site.</p>`,
    );

  app.get("/site/pay", (c) => {
    const transaction = findTransaction(c.req.query("trans_id"));
    return sendPaymentPage(
      c,
      transaction && c.req.query("pay") === createSignature(transaction) ? transaction : undefined,
    );
  });
  app.get(returnPaths.pay, (c) => c.html(renderResultPage(true)));
  app.get(returnPaths.cancel, (c) => c.html(renderResultPage(false)));
  app.get("/site/pay/lastDirectTransfer", (c) => c.html(renderResultPage(c.req.query("paid") === "1")));

  app.get("/site/pay/:id", (c) => {
    const transaction = findTransaction(c.req.param("id"));
    return transaction?.status === "pending" && usesExternalGateway(site)
      ? c.redirect(getCheckoutUrl(c, site, transaction))
      : sendPaymentPage(c, transaction);
  });
  app.post("/site/pay/:id", async (c) => {
    const transaction = findTransaction(c.req.param("id"));
    if (transaction?.status !== "pending") return sendPaymentPage(c, transaction);
    const isPaid = (await c.req.parseBody()).choice === "pay";
    settleTransaction(site, transaction, isPaid ? undefined : "Cancelled by the player.");
    if (transaction.method === "quickpay") return c.redirect(returnPaths[isPaid ? "pay" : "cancel"], 303);
    return c.redirect(`/site/pay/lastDirectTransfer?paid=${isPaid ? 1 : 0}`, 303);
  });
};
