import type { Hono } from "hono";
import { html } from "hono/html";
import { testPlayers } from "./accounts.ts";
import { decideNewest, deposit } from "./money.ts";
import { decideApplications } from "./referralApplication.ts";
import { isSetting, settingNames, settingTable } from "./settings.ts";
import type { Site } from "./site.ts";

/** What happens once, at the tap. */
const actions: Record<string, { about: string; try?: string[]; run: (site: Site, value: string) => void }> = {
  reset: { about: "As after a fresh start", run: (site) => site.reset() },
  deposit: {
    about: "Deposit IDR 250,000 for demo",
    try: ["250000"],
    run: (site, value) => {
      const [player] = site.accounts;
      if (player) deposit(site, player, Number(value));
    },
  },
  decide: { about: "Decide the newest money that waits", run: decideNewest },
  notice: {
    about: "Three notices to everybody",
    try: ["1,4,3"],
    run: (site, value) => {
      for (const [index, status] of value.split(",").entries())
        site.notices.notifyAll(Number(status), `News for everybody, number ${index + 1}.`);
    },
  },
  referral: {
    about: "Approve who wants to be a referrer, or",
    try: ["approve", "reject"],
    run: (site, value) => decideApplications(site, value === "approve"),
  },
  endSessions: { about: "End all sessions", run: (site) => site.sessions.clear() },
};

const page = ({ settings, accounts }: Site) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Demo site</title>
<style>body{font:15px/1.5 system-ui;margin:1em;max-width:50em}dt{font-weight:700;margin-top:.6em}dt small{font-weight:400}dd,p{margin:0 0 .4em}a{display:inline-block;margin-right:.8em}.now{font-weight:700}th{text-align:left;padding-right:1em}</style>
<h1>Demo site</h1>
<p>A link changes the site until it starts again. Any value goes: <code>/site/demo?theme=12</code>. <a href="/">To the client</a></p>
<p>${Object.entries(actions).flatMap(([name, { about, try: values = [""] }]) =>
  values.map((value, index) => html`<a href="?${name}${value && `=${value}`}">${index ? value : about}</a>`),
)}</p>
<dl>
${settingNames.map((name) => {
  const { about, try: values } = settingTable[name];
  const links = [...new Set([...values, settings[name]])].map(
    (value) =>
      html`<a class="${value === settings[name] ? "now" : ""}" href="?${name}=${encodeURIComponent(value)}">${value || "(none)"}</a>`,
  );
  return html`<dt>${name} <small>${about}</small></dt><dd>${links}</dd>`;
})}
</dl>
<h2>Players</h2>
<table>
${accounts.map(({ userName, password }, index) => html`<tr><th>${userName}</th><td>${password}</td><td>${testPlayers[index]?.[1]}</td></tr>`)}
</table>
</html>`;

/** What people change by hand in a second tab, and tests by a request. */
export const addDemoPage = (app: Hono, site: Site) => {
  app.get("/site/demo", (c) => {
    const changes = Object.entries(c.req.query());
    if (changes.length === 0) return c.html(page(site));
    const unknown = changes.find(([name]) => !Object.hasOwn(actions, name) && !isSetting(name));
    if (unknown) return c.text(`There is no "${unknown[0]}": see /site/demo`, 400);
    for (const [name, value] of changes) {
      if (isSetting(name)) site.settings[name] = value;
      else actions[name]?.run(site, value);
    }
    if (site.settings.down === "1") site.notices.disconnectAll();
    // Back to the plain page, so that a reload doesn't do it again.
    return c.redirect("/site/demo", 303);
  });
};
