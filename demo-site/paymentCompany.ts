/*
 * Lets a player pay or cancel an order at a gateway that has another origin than the site.
 * `site.checkouts` joins the steps: it maps random tickets to movements. The player arrives with a
 * ticket in an address or form, the checkout swaps it for a new one in the cookie `payer`, and the
 * order page and its JSON find the movement by that cookie. The last post settles the order and
 * sends the player back by a form. `transferPage` needs no checkout, as its form carries a ticket
 * itself.
 */
import { randomUUID } from "node:crypto";
import type { Context, Hono } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import { html } from "hono/html";
import { amountText, decide } from "./money.ts";
import type { Movement } from "./movements.ts";
import { asOtherOrigin } from "./otherOrigin.ts";
import { autoSubmitForm, plainPage } from "./plainPage.ts";
import type { Site } from "./site.ts";

/*
 * A company that takes the money of orders on a server of its own. An address or form of it is good for one look. Then only
 * a cookie tells who has come, so in another site's frame it knows nobody.
 */

const serverOf = (c: Context) => new URL(c.req.url).origin;

/**
 * When this is true, `/site/pay/:id` sends players with a waiting order to the checkout instead of
 * showing its own page.
 */
export const isPaidElsewhere = ({ settings }: Site) => settings.payments === "foreign";

/**
 * Every call adds a ticket and leaves earlier ones valid, so one movement can have several. Only
 * the checkout removes any.
 */
const newTicket = ({ checkouts }: Site, movement: Movement) => {
  const ticket = randomUUID();
  checkouts.set(ticket, movement);
  return ticket;
};

/** What a player comes with, as the gateways with a form of their own name it. */
export const checkout = (c: Context, site: Site, movement: Movement) => ({
  host: `${asOtherOrigin(serverOf(c))}/site/company/checkout`,
  orderNo: String(movement.id),
  encrypted_data: newTicket(site, movement),
});

/**
 * Makes a ticket with each call, so an address that has been opened can't be given out again: call
 * this anew for every visit.
 */
export const checkoutAddress = (c: Context, site: Site, movement: Movement) => {
  const { host, orderNo, encrypted_data } = checkout(c, site, movement);
  return `${host}?${new URLSearchParams({ trans_id: orderNo, pay: encrypted_data })}`;
};

/**
 * Carries the same two fields as the address, but posts them; the checkout takes both.
 */
export const checkoutForm = (c: Context, site: Site, movement: Movement) => {
  const { host, orderNo, encrypted_data } = checkout(c, site, movement);
  return autoSubmitForm(host, { trans_id: orderNo, pay: encrypted_data });
};

/**
 * Order 17 gets "8808 17". The transfer page and the order's JSON both use this, so they show the
 * same number.
 */
const numberOf = ({ id }: Movement) => `8808 ${id}`;
const titleOf = ({ amount }: Movement) => `Pay IDR ${amountText(amount)}`;

/**
 * A data URL, so the link can save the picture without asking a server.
 */
const dot = "data:image/gif;base64,R0lGODdhAQABAIAAABEiMwAAACwAAAAAAQABAAACAkQBADs=";

/** A document that the player pays by: it needs no cookie, and names no server, for it is written for the site's own page. */
export const transferPage = (site: Site, movement: Movement) =>
  plainPage(
    titleOf(movement),
    html`<p>Scan the code, or transfer to <b id="number">${numberOf(movement)}</b></p>
<a download="code.gif" href="${dot}"><img src="/site/static/ewallet_qr/code-90x90.png" alt="" width="90" height="90"><br>Save</a>
<a href="javascript:copy()">Copy</a>
<a href="#help">How to pay</a>
<a href="https://wa.me/628125556677">WhatsApp</a>
<form method="post" action="/site/company/paid">
<input type="hidden" name="pay" value="${newTicket(site, movement)}">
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
 * The same document for all orders: the script fills in title, number and picture. It has to be a
 * module because it awaits at its top level. The form has no `pay` field, so the order is found by
 * the cookie.
 */
const order = plainPage(
  "One moment…",
  html`<p>Transfer to <b id="number"></b></p>
<button id="copy">Copy</button>
<a id="save" download="code.png">Save</a>
<form method="post" action="/site/company/paid"><button>I have paid</button></form>
<script type="module" src="/site/company/order.js"></script>`,
);

/** Loaded only where the page has an origin. */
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

export const addPaymentCompany = (app: Hono, site: Site) => {
  const sentTo = async (c: Context): Promise<Record<string, unknown>> =>
    c.req.method === "POST" ? c.req.parseBody() : c.req.query();
  // A ticket that wasn't sent becomes the text "undefined", which is no UUID and so finds nothing.
  const find = (ticket: unknown) => site.checkouts.get(String(ticket));
  const over = (c: Context) => c.html(plainPage("This payment link has already been used", html``), 410);

  app.on(["GET", "POST"], "/site/company/checkout", async (c) => {
    const { pay } = await sentTo(c);
    const movement = find(pay);
    if (!movement) return over(c);
    // Opening the same address again now ends in a 410. The movement lives on under the new ticket
    // in the cookie, which isn't used up, so the order page can be reloaded.
    site.checkouts.delete(String(pay));
    // The path keeps the cookie to the company's own pages, and the page's script can't read it:
    // the browser sends it along with the request for `order.json`.
    setCookie(c, "payer", newTicket(site, movement), { path: "/site/company", httpOnly: true });
    if (site.settings.company === "page") return c.html(order);
    const data = JSON.stringify({ return_url: `${asOtherOrigin(serverOf(c))}/lastDirectTransfer` });
    // The 303 turns a posted checkout into a GET of the order page.
    return c.redirect(`/site/company/order?${new URLSearchParams({ data })}`, 303);
  });
  app.get("/site/company/order", (c) => (find(getCookie(c, "payer")) ? c.html(order) : over(c)));
  app.get("/site/company/order.js", (c) => c.body(orderScript, 200, { "Content-Type": "text/javascript" }));
  // The script reads the reply whatever its status, so without a valid cookie "Session expired"
  // becomes the heading.
  app.get("/site/company/order.json", (c) => {
    const movement = find(getCookie(c, "payer"));
    return movement
      ? c.json({ title: titleOf(movement), number: numberOf(movement) })
      : c.json({ title: "Session expired" }, 403);
  });
  // Back to the site by a form, as banks do it.
  app.post("/site/company/paid", async (c) => {
    const { pay, cancel } = await sentTo(c);
    // A ticket in the form goes before the cookie, so `transferPage` also works where cookies are
    // blocked.
    const movement = find(pay ?? getCookie(c, "payer"));
    if (!movement) return over(c);
    // A reason means cancelled, undefined means paid. Browsers send `cancel` only if that button
    // was pressed.
    decide(site, movement, cancel ? "Cancelled by the player." : undefined);
    return c.html(
      autoSubmitForm(`${asOtherOrigin(serverOf(c))}/`, { status: cancel ? "cancelled" : "paid" }),
    );
  });
};
