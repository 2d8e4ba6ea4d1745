import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { HtmlFrame } from "./HtmlFrame";

test.each([
  ["shows a number", "<p>8808</p>", false],
  ["sends a form", "<form action='https://bank.example'></form>", true],
  ["holds a frame", "<iframe></iframe>", true],
  ["leads on by a script", "<script>location.href = 'https://bank.example'</script>", true],
  ["leads on by itself", "<meta http-equiv='refresh' content='0; url=https://bank.example'>", true],
  ["is longer than an address may be", `<form></form>${"a".repeat(2_000_000)}`, false],
])("of a document that %s the next page gets its own origin: %s", (_, html, leadsOn) => {
  const frame = renderToStaticMarkup(<HtmlFrame html={html} sandbox="allow-scripts" />);
  expect(frame.includes(' src="data:text/html')).toBe(leadsOn);
  // "srcdoc" together with "allow-same-origin" would give the document the client's own origin.
  expect(/ srcdoc=/i.test(frame)).toBe(!leadsOn);
  expect(frame.includes("allow-same-origin")).toBe(leadsOn);
});

const base = '<base href="https://bank.example/pay/">';

test.each([
  ["of the site's", "", "/rules.pdf", "https://office.example/rules.pdf", "_blank"],
  ["of the site's", "", "/?status=paid", "https://office.example/?status=paid", "_self"],
  ["of a company's", base, "order?a&b", "https://bank.example/pay/order?a&b", "_blank"],
  ["of a company's", base, `${location.origin}/`, `${location.origin}/`, "_self"],
  ["with half a base", '<base href="/">', "/", "https://office.example/", "_self"],
])("in a document %s %s the link %s leads to %s in %s", (_, head, link, ...to) => {
  useSiteState.setState({ config: readSiteConfig({}, "https://office.example/api/") });
  const frame = renderToStaticMarkup(<HtmlFrame html={`<head>${head}</head><a href="${link}">On</a>`} />);
  const parse = (html = "") => new DOMParser().parseFromString(html, "text/html");
  const shown = parse(parse(frame).querySelector("iframe")?.srcdoc).querySelector("a");
  expect([shown?.getAttribute("href"), shown?.target]).toEqual(to);
});
