/*
 * Renders `HtmlFrame` to static markup and checks two decisions: whether a document is loaded from
 * a data URL or with `srcdoc`, and where its links lead. No document is loaded or run, so the
 * tests only read attributes.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { HtmlFrame } from "./HtmlFrame";

/**
 * The sandbox passed in lacks `allow-same-origin`, so finding it in the markup proves that the
 * component added it.
 */
const renderFrame = (html: string) => renderToStaticMarkup(<HtmlFrame html={html} sandbox="allow-scripts" />);

test.each([
  ["contains a form", "<form action='https://bank.example'></form>"],
  ["contains an iframe", "<iframe></iframe>"],
  ["redirects by script", "<script>location.href = 'https://bank.example'</script>"],
  ["redirects by a meta tag", "<meta http-equiv='refresh' content='0; url=https://bank.example'>"],
])("a document that %s is loaded from a data URL, so that the next page gets its own origin", (_, html) => {
  const frame = renderFrame(html);
  expect(frame).toContain(' src="data:text/html');
  expect(frame).toContain("allow-same-origin");
  // `srcdoc` together with `allow-same-origin` would give the document the client's own origin.
  expect(frame).not.toMatch(/ srcdoc=/i);
});

// The second document has a form, which alone would call for a data URL. Its 2,000,000 letters
// plus the prefix and the markup exceed the limit of 2,000,000 characters, so `srcdoc` is used
// after all.
test.each([
  ["shows a number", "<p>8808</p>"],
  ["is too long for a URL", `<form></form>${"a".repeat(2_000_000)}`],
])("a document that %s is loaded with `srcdoc`, without an origin", (_, html) => {
  const frame = renderFrame(html);
  // Compares booleans, so that a failure doesn't print the two million characters.
  expect(/ srcdoc=/i.test(frame)).toBe(true);
  expect(frame.includes(' src="data:text/html')).toBe(false);
  expect(frame.includes("allow-same-origin")).toBe(false);
});

const base = '<base href="https://bank.example/pay/">';

// Home pages stay in the iframe: "/?status=paid" without its query equals the site's root, hence
// "_self". The client's own origin counts as home even below a bank's base URL.
test.each([
  ["without a base URL", "/rules.pdf", "https://office.example/rules.pdf", "_blank", ""],
  ["without a base URL", "/?status=paid", "https://office.example/?status=paid", "_self", ""],
  ["with a bank's base URL", "order?a&b", "https://bank.example/pay/order?a&b", "_blank", base],
  ["with a bank's base URL", `${location.origin}/`, `${location.origin}/`, "_self", base],
  ["with a base URL without a host", "/", "https://office.example/", "_self", '<base href="/">'],
])("in a document %s, the link %j becomes %j with the target %s", (_, link, url, target, head) => {
  useSiteState.setState({ config: readSiteConfig({}, "https://office.example/api/") });
  const frame = renderToStaticMarkup(<HtmlFrame html={`<head>${head}</head><a href="${link}">On</a>`} />);
  const parse = (html = "") => new DOMParser().parseFromString(html, "text/html");
  // The first parse undoes the escaping of the `srcdoc` attribute, the second reads the document
  // inside it.
  const shown = parse(parse(frame).querySelector("iframe")?.srcdoc).querySelector("a");
  // `getAttribute` returns the address as written, whereas `href` would resolve it and hide a link
  // left relative.
  expect([shown?.getAttribute("href"), shown?.target]).toEqual([url, target]);
});
