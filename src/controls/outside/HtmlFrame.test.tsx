import { renderToStaticMarkup } from "react-dom/server";
import { expect, test, vi } from "vitest";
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

const device = vi.hoisted(() => ({ onAndroid: false }));
vi.mock("~/platform/device", () => device);

const base = '<base href="https://bank.example/pay/">';

test.each([
  ["of the site's", "", "/rules.pdf", "https://office.example/rules.pdf", "_blank", "_blank"],
  ["of a company's", base, "order?a&b", "https://bank.example/pay/order?a&b", "_blank", "_self"],
  ["of a company's", base, "https://wa.me/62812", "https://wa.me/62812", "_blank", "_blank"],
  ["of a company's", base, `${location.origin}/`, `${location.origin}/`, "_self", "_self"],
  ["with half a base", '<base href="/">', "/", "https://office.example/", "_self", "_self"],
])("in a document %s %s the link %s leads to %s: in a browser %s, on Android %s", (_, head, link, ...to) => {
  useSiteState.setState({ config: readSiteConfig({}, "https://office.example/api/") });
  const [address, ...targets] = to;
  for (const [index, target] of targets.entries()) {
    device.onAndroid = index === 1;
    const frame = renderToStaticMarkup(<HtmlFrame html={`<head>${head}</head><a href="${link}">On</a>`} />);
    const parse = (html = "") => new DOMParser().parseFromString(html, "text/html");
    const { srcdoc, src } = parse(frame).querySelector("iframe") ?? {};
    const shown = parse(srcdoc || decodeURIComponent(src ?? "")).querySelector("a");
    expect([shown?.getAttribute("href"), shown?.target]).toEqual([address, target]);
  }
});
