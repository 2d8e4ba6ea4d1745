import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { HtmlFrame } from "./HtmlFrame";

test.each([
  ["shows a number", false, "<p>8808</p>"],
  ["contains a form", true, "<form action='https://bank.example'></form>"],
  ["contains an iframe", true, "<iframe></iframe>"],
  ["redirects by script", true, "<script>location.href = 'https://bank.example'</script>"],
  ["redirects by a meta tag", true, "<meta http-equiv='refresh' content='0; url=https://bank.example'>"],
  ["is too long for a URL", false, `<form></form>${"a".repeat(2_000_000)}`],
])("a document that %s: the next page gets its own origin: %s", (_, redirects, html) => {
  const frame = renderToStaticMarkup(<HtmlFrame html={html} sandbox="allow-scripts" />);
  expect(frame.includes(' src="data:text/html')).toBe(redirects);
  // `srcdoc` together with `allow-same-origin` would give the document the client's own origin.
  expect(/ srcdoc=/i.test(frame)).toBe(!redirects);
  expect(frame.includes("allow-same-origin")).toBe(redirects);
});

const base = '<base href="https://bank.example/pay/">';

test.each([
  ["without a base URL", "", "/rules.pdf", "https://office.example/rules.pdf", "_blank"],
  ["without a base URL", "", "/?status=paid", "https://office.example/?status=paid", "_self"],
  ["with the gateway's base URL", base, "order?a&b", "https://bank.example/pay/order?a&b", "_blank"],
  ["with the gateway's base URL", base, `${location.origin}/`, `${location.origin}/`, "_self"],
  ["with a base URL without a host", '<base href="/">', "/", "https://office.example/", "_self"],
])("in a document %s (%j), the link %s becomes %s with the target %s", (_, head, link, ...to) => {
  useSiteState.setState({ config: readSiteConfig({}, "https://office.example/api/") });
  const frame = renderToStaticMarkup(<HtmlFrame html={`<head>${head}</head><a href="${link}">On</a>`} />);
  const parse = (html = "") => new DOMParser().parseFromString(html, "text/html");
  const shown = parse(parse(frame).querySelector("iframe")?.srcdoc).querySelector("a");
  expect([shown?.getAttribute("href"), shown?.target]).toEqual(to);
});
