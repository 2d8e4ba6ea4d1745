/*
 * Feeds small HTML documents to `findRedirect`. The first table holds documents that only lead
 * elsewhere, the second holds similar ones that must give `undefined`, mostly because of a single
 * difference. The markup is only parsed and its scripts never run, so a redirect is recognised by
 * its text.
 */
import { beforeEach, expect, test } from "vitest";
import type { SiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { findRedirect } from "./findRedirect";

const url = "https://bank.example/pay";
/**
 * The parser decodes "&amp;", so the field's value is "a&b", as in `fields`. GET encodes it again
 * as "a%26b".
 */
const form = (inside = "", action = url, method = "post") =>
  `<form name="f" method="${method}" action="${action}"><input type="hidden" name="submit" value="a&amp;b">${inside}</form>`;
const send = "<script>document.f.submit()</script>";
const fields = [["submit", "a&b"]];
const base = `<base href="https://bank.example/order">`;

// The back office is recognised by the configured base URL, which the case with "withdraw-submit"
// needs.
beforeEach(() => useSiteState.setState({ config: { baseUrl: "https://site.example/api/" } as SiteConfig }));

// "Order 1234" in the `noscript` doesn't count as content, because such elements are removed
// first. Next to `location.replace` it doesn't matter, because content is checked only for forms.
// A GET form loses its old query "?old" before the fields are added. The base "/" can't resolve
// anything, so the form's complete URL is used unchanged.
test.each([
  ["submits a form by script", { url, fields }, `<p>One moment, please…</p>${form()}${send}`],
  [
    "submits a form on load, and also has a submit button",
    { url, fields },
    `<body onload="document.f.submit()"><noscript>Order 1234</noscript>${form("<input type=submit value=Go>")}`,
  ],
  ["submits a form by GET", { url: `${url}?submit=a%26b` }, form("", `${url}?old`, "GET") + send],
  [
    "has a meta refresh",
    { url },
    `<meta http-equiv="refresh" content="0;url='${url}'"><a href="${url}">${url}</a>`,
  ],
  ["sets location.href", { url }, `<script>top.location.href = "https:\\/\\/bank.example\\/pay";</script>`],
  ["calls location.replace", { url }, `<p>Order 1234<script>window.location.replace('${url}')</script>`],
  ["redirects to a path below its base URL", { url }, `${base}<script>location.href = "/pay"</script>`],
  ["submits a form to a path below its base URL", { url, fields }, `${base}${form("", "pay")}${send}`],
  ["submits a form, and has a base URL without a host", { url, fields }, `<base href="/">${form()}${send}`],
])("finds the target of a document that %s", (_, expected, html) => {
  expect(findRedirect(html)).toEqual(expected);
});

// Three digits in a row, as in "8808", or 20 word characters, as in the wallet address, count as
// content for the player. The refresh inside `noscript` must not be found, otherwise the number
// beside it would never be seen.
test.each([
  ["has a base URL but no redirect", `${base}<p>8808`],
  ["redirects to one of its anchors", `${base}<script>location.href = "#code"</script>`],
  ["redirects to an app", `${base}<script>location.href = "intent://pay"</script>`],
  ["redirects under a condition", `<script>if (late) location = "${url}"</script>`],
  ["redirects after 30 seconds", `<meta http-equiv="refresh" content="30; url=${url}"><p>8808`],
  [
    "submits a form, but also shows a number",
    `<noscript><meta http-equiv="refresh" content="0; url=${url}"></noscript><p>8808 0812</p>${form()}${send}`,
  ],
  [
    "submits a form, but also shows a crypto wallet address",
    `<p>TXkQvDgWZyRbnAFeHcJsMpLuKt</p>${form()}${send}`,
  ],
  ["submits a form, but also shows an image", `<img src="code.png">${form()}${send}`],
  ["submits a form, but also asks for a code", form("<input name=code>") + send],
  ["submits one of two forms", form() + form() + send],
  ["has a form that only a button submits", form("<button>Pay</button>")],
  ["changes a field before submitting the form", `${form()}<script>f.submit.value = 7; f.submit()</script>`],
  ["submits a form to a javascript: URL", form("", "javascript:alert(1)") + send],
  ["submits a form to the back office", form("", "https://site.example/api/withdraw-submit") + send],
  ["submits a form to a path without a host", form("", "/pay") + send],
])("finds no target for a document that %s", (_, html) => {
  expect(findRedirect(html)).toBeUndefined();
});
