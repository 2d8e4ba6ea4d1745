/*
 * Simulates the payment gateway, from the link or form that opens it to the return to the site.
 * Tokens in `site.checkouts` connect each step with its transaction. Opening the checkout swaps
 * the token of the link for a new one in a cookie, and the order page, its data and the final form
 * then find the transaction through this cookie. The transfer page skips the checkout and carries
 * its own token in a hidden field.
 */
import { randomUUID } from "node:crypto";
import type { Context, Hono } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import { html } from "hono/html";
import { formatAmount, settleTransaction } from "./money.ts";
import { toOtherOrigin } from "./otherOrigin.ts";
import { renderAutoSubmitForm, renderPlainPage } from "./plainPage.ts";
import type { Site } from "./site.ts";
import type { Transaction } from "./transactions.ts";

/* A payment gateway on another origin. Its links and forms open the payment page only once. After that, a cookie
   identifies the player. Browsers don't send this cookie if the page is in an iframe of another site. */

const getOrigin = (c: Context) => new URL(c.req.url).origin;

export const usesExternalGateway = ({ settings }: Site) => settings.payments === "foreign";

/**
 * Several tokens can point to the same transaction, since each call adds one and leaves the others
 * valid.
 */
const createPaymentToken = ({ checkouts }: Site, transaction: Transaction) => {
  const token = randomUUID();
  checkouts.set(token, transaction);
  return token;
};

/** URL and parameters of the payment page, with the field names of gateways that use a form. */
export const createCheckout = (c: Context, site: Site, transaction: Transaction) => ({
  host: `${toOtherOrigin(getOrigin(c))}/site/company/checkout`,
  orderNo: String(transaction.id),
  encrypted_data: createPaymentToken(site, transaction),
});

/**
 * Creates a new token on each call, so every URL can be opened once, even for the same
 * transaction.
 */
export const getCheckoutUrl = (c: Context, site: Site, transaction: Transaction) => {
  const { host, orderNo, encrypted_data } = createCheckout(c, site, transaction);
  return `${host}?${new URLSearchParams({ trans_id: orderNo, pay: encrypted_data })}`;
};

/**
 * Sends the same two fields as the link, but by POST, so the token doesn't appear in the address.
 */
export const renderCheckoutForm = (c: Context, site: Site, transaction: Transaction) => {
  const { host, orderNo, encrypted_data } = createCheckout(c, site, transaction);
  return renderAutoSubmitForm(host, { trans_id: orderNo, pay: encrypted_data });
};

/**
 * Derived from the ID alone, so all pages show the same number for a transaction: ID 15 gives
 * "8808 15".
 */
const getAccountNumber = ({ id }: Transaction) => `8808 ${id}`;
const getTitle = ({ amount }: Transaction) => `Pay IDR ${formatAmount(amount)}`;

const tinyImage = "data:image/gif;base64,R0lGODdhAQABAIAAABEiMwAAACwAAAAAAQABAAACAkQBADs=";

/**
 * A payment page that the back office sends as HTML. It works without a cookie. The client resolves its relative URLs
 * against the site's URL.
 */
export const renderTransferPage = (site: Site, transaction: Transaction) =>
  renderPlainPage(
    getTitle(transaction),
    html`<p>Scan the code, or transfer to <b id="number">${getAccountNumber(transaction)}</b></p>
<a download="code.gif" href="${tinyImage}"><img src="/site/static/ewallet_qr/code-90x90.png" alt="" width="90" height="90"><br>Save</a>
<a href="javascript:copy()">Copy</a>
<a href="#help">How to pay</a>
<a href="https://wa.me/628125556677">WhatsApp</a>
<form method="post" action="/site/company/paid">
<input type="hidden" name="pay" value="${createPaymentToken(site, transaction)}">
<button>I have paid</button>
<button name="cancel" value="1" onclick="return confirm('Cancel this payment?')">Cancel</button>
</form>
<p id="help" style="margin-top:100vh">Open the app of your bank.</p>
<script>
const copy = () => {
  navigator.clipboard.writeText(number.textContent);
  document.title = "Copied!";
};
</script>`,
  );

/**
 * Rendered once and shared by all players, so it must not contain data of a transaction. Its
 * script fetches the title and the number from `order.json` and fills them in.
 */
const orderPage = renderPlainPage(
  "One moment…",
  html`<p>Transfer to <b id="number"></b></p>
<button id="copy">Copy</button>
<a id="save" download="code.png">Save</a>
<form method="post" action="/site/company/paid"><button>I have paid</button></form>
<script type="module" src="/site/company/order.js"></script>`,
);

/** Browsers block this module script in an iframe whose `sandbox` lacks `allow-same-origin`. */
const orderScript = `
localStorage.visits = 1 + Number(localStorage.visits ?? 0);
const order = await (await fetch("/site/company/order.json")).json();
document.querySelector("h1").textContent = order.title;
number.textContent = order.number;
copy.onclick = async () => {
  await navigator.clipboard.writeText(order.number);
  copy.textContent = "Copied!";
};
const picture = document.createElement("canvas");
picture.getContext("2d").fillRect(20, 20, 60, 60);
save.href = picture.toDataURL();
`;

export const addExternalGateway = (app: Hono, site: Site) => {
  const readFields = async (c: Context): Promise<Record<string, unknown>> =>
    c.req.method === "POST" ? c.req.parseBody() : c.req.query();
  // A missing token becomes the text "undefined", which is never a key, because the keys are
  // random UUIDs.
  const findTransaction = (token: unknown) => site.checkouts.get(String(token));
  const sendUsedLinkPage = (c: Context) =>
    c.html(renderPlainPage("This payment link has already been used", html``), 410);

  app.on(["GET", "POST"], "/site/company/checkout", async (c) => {
    const { pay } = await readFields(c);
    const transaction = findTransaction(pay);
    if (!transaction) return sendUsedLinkPage(c);
    // Makes the link work only once: a second visit finds no transaction and gets status 410. The
    // cookie needs a token of its own, since this one is now gone.
    site.checkouts.delete(String(pay));
    setCookie(c, "payer", createPaymentToken(site, transaction), { path: "/site/company", httpOnly: true });
    // With the setting "page", the order appears at the checkout address itself, so reloading it
    // shows the page for used links. Otherwise the redirect leads to an address that can be
    // reloaded, because it reads the cookie and deletes nothing. Status 303 turns a POST into a
    // GET.
    if (site.settings.company === "page") return c.html(orderPage);
    const data = JSON.stringify({ return_url: `${toOtherOrigin(getOrigin(c))}/lastDirectTransfer` });
    return c.redirect(`/site/company/order?${new URLSearchParams({ data })}`, 303);
  });
  app.get("/site/company/order", (c) =>
    findTransaction(getCookie(c, "payer")) ? c.html(orderPage) : sendUsedLinkPage(c),
  );
  app.get("/site/company/order.js", (c) => c.body(orderScript, 200, { "Content-Type": "text/javascript" }));
  app.get("/site/company/order.json", (c) => {
    // Without the cookie, the script still receives a title and shows "Session expired" as the
    // heading.
    const transaction = findTransaction(getCookie(c, "payer"));
    return transaction
      ? c.json({ title: getTitle(transaction), number: getAccountNumber(transaction) })
      : c.json({ title: "Session expired" }, 403);
  });
  // Redirects the player to the site by POST, as banks do.
  app.post("/site/company/paid", async (c) => {
    const { pay, cancel } = await readFields(c);
    // The form of the transfer page sends `pay`, and that of the order page sends no fields and
    // relies on the cookie.
    const transaction = findTransaction(pay ?? getCookie(c, "payer"));
    if (!transaction) return sendUsedLinkPage(c);
    // The cancel button sends "1" and thereby passes a reason. Without a reason, the transaction
    // counts as paid.
    settleTransaction(site, transaction, cancel ? "Cancelled by the player." : undefined);
    return c.html(
      renderAutoSubmitForm(`${toOtherOrigin(getOrigin(c))}/`, { status: cancel ? "cancelled" : "paid" }),
    );
  });
};
