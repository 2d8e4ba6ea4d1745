import { html } from "hono/html";

/** Simple page of a payment gateway or game provider. */
export const renderPlainPage = (title: string, body: ReturnType<typeof html>) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>body{margin:0;min-height:100vh;display:grid;place-content:center;justify-items:center;gap:1em;background:#f4f6f8;color:#123;font:20px system-ui;text-align:center}h1{margin:0;font-size:1.5em}button{font:inherit;padding:.6em 2em;margin:.3em;border:0;border-radius:.5em;background:#1769d8;color:#fff}button[value=cancel],button[name=cancel]{background:#dbe2ea;color:#123}</style>
<h1>${title}</h1>
${body}
</html>`;

/** HTML document that submits a form as soon as it's loaded. */
export const renderAutoSubmitForm = (url: string, fields: Record<string, string> = {}) => html`<!doctype html>
<body onload="document.forms[0].submit()">
<p>You are being taken further…</p>
<form method="post" action="${url}">
${Object.entries(fields).map(([name, value]) => html`<input type="hidden" name="${name}" value="${value}">`)}
</form>`;
