/**
 * A fresh page of a phone, with a player logged in if one is named. The client isn't opened yet.
 * @param {import("playwright-core").Browser} browser
 * @param {string} address where client and site are served
 * @param {{ width?: number, height?: number, scale?: number, player?: string }} [options]
 */
export async function openPhone(browser, address, { width = 390, height = 844, scale = 1, player } = {}) {
  const remembered = player ? { isLoggedIn: "yes", loginUserName: player } : {};
  const localStorage = Object.entries(remembered).map(([name, value]) => ({ name, value }));
  const context = await browser.newContext({
    viewport: { width, height },
    deviceScaleFactor: scale,
    isMobile: true,
    hasTouch: true,
    locale: "en-US",
    storageState: { cookies: [], origins: [{ origin: new URL(address).origin, localStorage }] },
  });
  if (player) await logIn(context.request, new URL("/site/", address).href, player);
  return context.newPage();
}

/**
 * Gets the session's cookies as the login form would, but without the form.
 * @param {import("playwright-core").APIRequestContext} request
 * @param {string} site
 * @param {string} player
 */
async function logIn(request, site, player) {
  const config = await (await request.get(`${site}config/update/demo.json`)).json();
  const headers = { "d-key": config["d-key"], "x-api-key": config["x-api-key"] };
  const { data: token } = await (await request.get(`${site}api/ajaxCSRFToken`, { headers })).json();
  const reply = await request.post(`${site}api/login`, {
    headers: { ...headers, "X-CSRF-TOKEN": token },
    multipart: { user_name: player, password: "demo1234" },
  });
  const { s, m } = await reply.json();
  if (s !== "s") throw new Error(`"${player}" can't log in: ${m}`);
}
