import type { Hono } from "hono";

/** HTML that the site's staff wrote, with a table that is too wide and a script that must not run. */
export const customPage = `
<h2>Weekend tournament</h2>
<p>Every Saturday the hundred best players share the prize. Read the <a href="https://races.example/rules">rules</a> first.</p>
<p><img src="/site/static/banners/tournament-900x300.png" alt="Tournament"></p>
<table border="1">
  <tr><th>Place</th><th>Prize</th><th>Tickets</th><th>Table</th><th>Begins</th><th>Ends</th><th>Remarks</th></tr>
  <tr><td>1</td><td>IDR 10,000,000</td><td>25</td><td>Golden Hall</td><td>Saturday, 18:00</td><td>Sunday, 02:00</td><td>Paid on Monday</td></tr>
  <tr><td>2</td><td>IDR 5,000,000</td><td>10</td><td>Golden Hall</td><td>Saturday, 18:00</td><td>Sunday, 02:00</td><td>Paid on Monday</td></tr>
</table>
<script>document.title = "A script of the page ran";</script>`;

/** Page of the second custom menu entry, with different types of links. */
const partnersPage = `<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Partners</title>
<style>body{margin:1.2em;background:#f4f6f8;color:#123;font:18px/1.5 system-ui}a{display:block;padding:.8em 1em;border-radius:.5em;background:#fff;box-shadow:0 1px 4px #0003;color:#1769d8;font-weight:600;text-decoration:none}</style>
<h1>Partners</h1>
<p><a href="https://races.example/">Weekend races</a></p>
<p><a href="tel:+6281200000001">Call us</a></p>
<p><a href="javascript:document.title='A link ran a script'">Newsletter</a></p>
</html>`;

const lightThemes = ["7", "9", "11", "12", "28", "29", "30"];

/** Stylesheet for HTML content of the site. */
const createStylesheet = (theme: string) => {
  const light = lightThemes.includes(theme);
  return `body { margin: 0; color: ${light ? "#222" : "#eee"}; font: 15px/1.5 sans-serif; }
a { color: ${light ? "#0d47a1" : "#f3c00a"}; }
h1, h2, h3 { font-size: 1.2em; }
td, th { padding: 4px 8px; border: 1px solid #8888; }
`;
};

export const addSitePages = (app: Hono) => {
  app.get("/site/home", (c) => c.html("<!doctype html><title>Home</title><p>You are logged in."));
  app.get("/site/partners", (c) => c.html(partnersPage));
  app.get("/site/css/:file", (c) => {
    const theme = /^theme-(\d+)\.css$/.exec(c.req.param("file"))?.[1];
    return theme
      ? c.body(createStylesheet(theme), 200, { "Content-Type": "text/css" })
      : c.text("Not found", 404);
  });
};
