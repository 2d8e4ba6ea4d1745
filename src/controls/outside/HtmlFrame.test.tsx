import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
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
