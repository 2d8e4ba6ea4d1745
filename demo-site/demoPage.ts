/*
 * Controls the demo site by links. A request without parameters shows the page; a request with
 * parameters checks their names, changes settings or runs actions one after the other, and
 * redirects back to the page. Settings and actions share the names in the query, so a new action
 * needs a name that no setting has: the setting would win.
 */
import type { Hono } from "hono";
import { html } from "hono/html";
import { testPlayers } from "./accounts.ts";
import { creditDeposit, settleNewest } from "./money.ts";
import { decideApplications } from "./referralApplication.ts";
import { isSetting, settingNames, settingTable } from "./settings.ts";
import type { Site } from "./site.ts";

/** Links that run an action instead of changing a setting. */
const actions: Record<
  string,
  { label: string; examples?: string[]; run: (site: Site, value: string) => void }
> = {
  reset: { label: "Reset everything", run: (site) => site.reset() },
  deposit: {
    label: "Deposit IDR 250,000 for demo",
    examples: ["250000"],
    run: (site, value) => {
      const [player] = site.accounts;
      if (player) creditDeposit(site, player, Number(value));
    },
  },
  decide: { label: "Accept or reject the newest pending transaction", run: settleNewest },
  notice: {
    label: "Send three notifications to all players",
    examples: ["1,4,3"],
    // "1,4,3" sends three notifications with the statuses 1, 4 and 3, numbered from 1 in their
    // texts.
    run: (site, value) => {
      for (const [index, status] of value.split(",").entries())
        site.notifications.notifyAll(Number(status), `News for everybody, number ${index + 1}.`);
    },
  },
  referral: {
    label: "Approve the pending referral applications, or",
    examples: ["approve", "reject"],
    // Only the exact value "approve" passes `true`.
    run: (site, value) => decideApplications(site, value === "approve"),
  },
  endSessions: { label: "End all sessions", run: (site) => site.sessions.clear() },
};

/**
 * An action without examples gets one link without a value, such as `?reset`. Otherwise the first
 * example carries the label and the others show their value: `referral` has its label on the link
 * for "approve", followed by a link "reject". For settings, the set adds the current value to the
 * examples without repeating it, so that one link per setting is marked as current.
 */
const renderPage = ({ settings, accounts }: Site) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Demo site</title>
<style>body{font:15px/1.5 system-ui;margin:1em;max-width:50em}dt{font-weight:700;margin-top:.6em}dt small{font-weight:400}dd,p{margin:0 0 .4em}a{display:inline-block;margin-right:.8em}.now{font-weight:700}th{text-align:left;padding-right:1em}</style>
<h1>Demo site</h1>
<p>Each link changes a setting until the server restarts. Other values work, too: <code>/site/demo?theme=12</code>. <a href="/">Open the client</a></p>
<p>${Object.entries(actions).flatMap(([name, { label, examples: values = [""] }]) =>
  values.map((value, index) => html`<a href="?${name}${value && `=${value}`}">${index ? value : label}</a>`),
)}</p>
<dl>
${settingNames.map((name) => {
  const { description, examples } = settingTable[name];
  const links = [...new Set([...examples, settings[name]])].map(
    (value) =>
      html`<a class="${value === settings[name] ? "now" : ""}" href="?${name}=${encodeURIComponent(value)}">${value || "(none)"}</a>`,
  );
  return html`<dt>${name} <small>${description}</small></dt><dd>${links}</dd>`;
})}
</dl>
<h2>Players</h2>
<table>
${accounts.map(({ userName, password }, index) => html`<tr><th>${userName}</th><td>${password}</td><td>${testPlayers[index]?.[1]}</td></tr>`)}
</table>
</html>`;

/** Page with links for all settings and actions. Tests request the same URLs. */
export const addDemoPage = (app: Hono, site: Site) => {
  app.get("/site/demo", (c) => {
    const changes = Object.entries(c.req.query());
    if (changes.length === 0) return c.html(renderPage(site));
    // Checks all names before the first change, so a misspelled name leaves the site as it was.
    const unknown = changes.find(([name]) => !Object.hasOwn(actions, name) && !isSetting(name));
    if (unknown) return c.text(`There is no "${unknown[0]}": see /site/demo`, 400);
    for (const [name, value] of changes) {
      if (isSetting(name)) site.settings[name] = value;
      else actions[name]?.run(site, value);
    }
    // Runs after all changes, and again on each later change while `down` is still "1".
    if (site.settings.down === "1") site.notifications.disconnectAll();
    // Redirects to the page without parameters, so that reloading it doesn't repeat the action.
    return c.redirect("/site/demo", 303);
  });
};
