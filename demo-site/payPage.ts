import { createHash } from "node:crypto";
import type { Context, Hono } from "hono";
import { html } from "hono/html";
import { amountText, decide } from "./money.ts";
import type { Movement } from "./movements.ts";
import { checkoutAddress, isPaidElsewhere } from "./paymentCompany.ts";
import { plainPage } from "./plainPage.ts";
import type { Site } from "./site.ts";

const serverOf = (c: Context) => new URL(c.req.url).origin;

/** Where a player pays what he has ordered, or thinks better of it. */
export const payAddress = (c: Context, { id }: Pick<Movement, "id">) => `${serverOf(c)}/site/pay/${id}`;

/** Proves to the gateway that the site has sent the player. Holds signs that an address can't hold as they are. */
const sealOf = ({ id }: Movement) => `+${createHash("sha256").update(`order ${id}`).digest("base64")}`;

/** Where the gateway with a form of its own sends the player afterwards. */
const returns = { pay: "/site/pay/thanks", cancel: "/site/pay/sorry" };

/** What that gateway needs: the client makes an address of it. */
export const payForm = (c: Context, movement: Movement) => ({
  pay_mode: "form",
  host: `${serverOf(c)}/site/pay`,
  orderNo: String(movement.id),
  encrypted_data: sealOf(movement),
  pg_url: `<form method="post"><input type="hidden" name="FailedURI" value="${serverOf(c)}${returns.cancel}"><input type="hidden" name="SuccessURI" value="${serverOf(c)}${returns.pay}"></form>`,
});

/** It may stand in a frame without rights, so it knows the server by its full address. */
export const payPage = (c: Context, movement: Movement) =>
  movement.status === "waiting"
    ? plainPage(
        `Pay IDR ${amountText(movement.amount)}`,
        html`<p>Order ${movement.id}, ${movement.method}</p>
<form method="post" action="${payAddress(c, movement)}">
<button name="choice" value="pay">Pay</button>
<button name="choice" value="cancel">Cancel</button>
</form>`,
      )
    : plainPage("Nothing to pay", html`<p>This order is ${movement.status}.</p>`);

export const addPayPages = (app: Hono, site: Site) => {
  const find = (id = "") => site.movements.find((one) => String(one.id) === id && one.paymentLink);

  const show = (c: Context, movement: Movement | undefined) =>
    movement
      ? c.html(payPage(c, movement))
      : c.html(plainPage("Unknown order", html`<p>There is nothing to pay.</p>`), 404);

  const over = (paid: boolean) =>
    plainPage(
      paid ? "Thank you" : "Cancelled",
      html`<p>You can close this page and go back to the site.</p>`,
    );

  app.get("/site/pay", (c) => {
    const movement = find(c.req.query("trans_id"));
    return show(c, movement && c.req.query("pay") === sealOf(movement) ? movement : undefined);
  });
  app.get(returns.pay, (c) => c.html(over(true)));
  app.get(returns.cancel, (c) => c.html(over(false)));
  app.get("/site/pay/lastDirectTransfer", (c) => c.html(over(c.req.query("paid") === "1")));

  app.get("/site/pay/:id", (c) => {
    const movement = find(c.req.param("id"));
    return movement?.status === "waiting" && isPaidElsewhere(site)
      ? c.redirect(checkoutAddress(c, site, movement))
      : show(c, movement);
  });
  app.post("/site/pay/:id", async (c) => {
    const movement = find(c.req.param("id"));
    if (movement?.status !== "waiting") return show(c, movement);
    const paid = (await c.req.parseBody()).choice === "pay";
    decide(site, movement, paid ? undefined : "Cancelled by the player.");
    if (movement.method === "quickpay") return c.redirect(returns[paid ? "pay" : "cancel"], 303);
    return c.redirect(`/site/pay/lastDirectTransfer?paid=${paid ? 1 : 0}`, 303);
  });
};
