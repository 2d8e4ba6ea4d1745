import { expect, test } from "vitest";
import type { SiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { findRedirect } from "./findRedirect";

const address = "https://bank.example/pay";
const form = (inside = "", action = address, method = "post") =>
  `<form name="f" method="${method}" action="${action}"><input type="hidden" name="submit" value="a&amp;b">${inside}</form>`;
const send = "<script>document.f.submit()</script>";
const fields = [["submit", "a&b"]];
const base = `<base href="https://bank.example/order">`;

test.each([
  ["sends a form on", `<p>One moment, please…</p>${form()}${send}`, { address, fields }],
  [
    "does so when it has loaded, or by hand without scripts",
    `<body onload="document.f.submit()"><noscript>Order 1234</noscript>${form("<input type=submit value=Go>")}`,
    { address, fields },
  ],
  [
    "sends it with the address",
    form("", `${address}?old`, "GET") + send,
    { address: `${address}?submit=a%26b` },
  ],
  [
    "names the next address",
    `<meta http-equiv="refresh" content="0;url='${address}'"><a href="${address}">${address}</a>`,
    { address },
  ],
  [
    "goes there by a script",
    `<script>top.location.href = "https:\\/\\/bank.example\\/pay";</script>`,
    { address },
  ],
  ["does so by a call", `<p>Order 1234<script>window.location.replace('${address}')</script>`, { address }],
  ["names it by its base", `${base}<script>location.href = "/pay"</script>`, { address }],
  ["sends a form there", `${base}${form("", "pay")}${send}`, { address, fields }],
  ["has a base without a server", `<base href="/">${form()}${send}`, { address, fields }],
  ["has a base and leads nowhere", `${base}<p>8808`, undefined],
  ["leads on within itself", `${base}<script>location.href = "#code"</script>`, undefined],
  ["leads to an app", `${base}<script>location.href = "intent://pay"</script>`, undefined],
  ["does more than that", `<script>if (late) location = "${address}"</script>`, undefined],
  ["names it for later", `<meta http-equiv="refresh" content="30; url=${address}"><p>8808`, undefined],
  [
    "shows a number",
    `<noscript><meta http-equiv="refresh" content="0; url=${address}"></noscript><p>8808 0812</p>${form()}${send}`,
    undefined,
  ],
  ["shows a coin's wallet", `<p>TXkQvDgWZyRbnAFeHcJsMpLuKt</p>${form()}${send}`, undefined],
  ["shows a picture", `<img src="code.png">${form()}${send}`, undefined],
  ["asks for a code", form("<input name=code>") + send, undefined],
  ["leaves the choice", form() + form() + send, undefined],
  ["waits for the player", form("<button>Pay</button>"), undefined],
  ["fills in something first", `${form()}<script>f.submit.value = 7; f.submit()</script>`, undefined],
  ["runs a script in place of an address", form("", "javascript:alert(1)") + send, undefined],
  ["sends it to the site itself", form("", "https://site.example/api/withdraw-submit") + send, undefined],
  ["names no server", form("", "/pay") + send, undefined],
])("a document that %s", (_, html, place) => {
  useSiteState.setState({ config: { baseUrl: "https://site.example/api/" } as SiteConfig });
  expect(findRedirect(html)).toEqual(place);
});
