/*
 * Builds whole HTML documents with hono's `html`, which escapes plain strings and leaves its own
 * results as they are. Titles, addresses and field values can therefore be plain text, but `body`
 * and `logo` must come from `html`, or their tags would show as text. A logo left out adds nothing
 * to the page.
 */
import { html } from "hono/html";

/**
 * Taken from the tag because its result can also be a promise.
 */
type Html = ReturnType<typeof html>;

/** Simple page of a payment gateway or game provider. */
export const renderPlainPage = (title: string, body: Html, logo?: Html) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
body { box-sizing: border-box; min-height: 100vh; margin: 0; padding: 1em; display: grid; place-content: center; justify-items: center; gap: 1em; color: #123; font: 18px/1.4 system-ui, sans-serif; text-align: center }
h1, p { margin: 0 }
h1 { font-size: 1.3em }
b { font-size: 1.3em; white-space: nowrap }
small { color: #567 }
button { margin: .3em; padding: .7em 1.2em; border: 0; border-radius: .5em; background: #1769d8; color: #fff; font: inherit }
button[value=cancel], button[name=cancel], #copy { background: #dbe2ea; color: #123 }
</style>
${logo}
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
