import type { Hono } from "hono";
import { html } from "hono/html";
import { isSetting, settingNames, settingTable } from "./settings.ts";
import type { Site } from "./site.ts";

const page = ({ settings, accounts }: Site) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Demo site</title>
<style>body{font:15px/1.5 system-ui;margin:1em;max-width:60em}td,th{text-align:left;vertical-align:top;padding:.2em 1em .2em 0}a{margin-right:.6em}.now{font-weight:700}</style>
<h1>Demo site</h1>
<p>A link changes the site until it starts again. Any value goes: <code>/site/demo?theme=12</code>. <a href="?reset">Reset everything</a> <a href="/">To the client</a></p>
<table>
${settingNames.map((name) => {
  const { about, try: values } = settingTable[name];
  const links = [...new Set([settings[name], ...values])].map(
    (value) =>
      html`<a class="${value === settings[name] ? "now" : ""}" href="?${name}=${encodeURIComponent(value)}">${value || "(none)"}</a>`,
  );
  return html`<tr><th>${name}</th><td>${about}</td><td>${links}</td></tr>`;
})}
</table>
<h2>Players</h2>
<table>
${accounts.map(({ userName, password }) => html`<tr><th>${userName}</th><td>${password}</td></tr>`)}
</table>
</html>`;

/** What people change by hand in a second tab, and tests by a request. */
export const addDemoPage = (app: Hono, site: Site) => {
  app.get("/site/demo", (c) => {
    const changes = Object.entries(c.req.query());
    if (changes.length === 0) return c.html(page(site));
    const unknown = changes.find(([name]) => name !== "reset" && !isSetting(name));
    if (unknown) return c.text(`There is no "${unknown[0]}": see /site/demo`, 400);
    for (const [name, value] of changes) {
      if (name === "reset") site.reset();
      else if (isSetting(name)) site.settings[name] = value;
    }
    // Back to the plain page, so that a reload doesn't do it again.
    return c.redirect("/site/demo", 303);
  });
};
