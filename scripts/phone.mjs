/**
 * Opens an empty page with the screen of a phone. If `player` is set, this player is already logged in.
 * @param {import("playwright-core").Browser} browser
 * @param {string} address URL of the client and the demo site
 * @param {{ width?: number, height?: number, scale?: number, player?: string }} [options]
 */
export async function openPhone(browser, address, { width = 390, height = 844, scale = 1, player } = {}) {
  const preferences = player ? { isLoggedIn: "yes", loginUserName: player } : {};
  const localStorage = Object.entries(preferences).map(([name, value]) => ({ name, value }));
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
 * Logs in without the login form, so that the context has the session cookies.
 * @param {import("playwright-core").APIRequestContext} request
 * @param {string} site
 * @param {string} player
 */
async function logIn(request, site, player) {
  const config = await (await request.get(`${site}config/update/demo.json`)).json();
  const headers = { "d-key": config["d-key"], "x-api-key": config["x-api-key"] };
  const { data: token } = await (await request.get(`${site}api/ajaxCSRFToken`, { headers })).json();
  const response = await request.post(`${site}api/login`, {
    headers: { ...headers, "X-CSRF-TOKEN": token },
    multipart: { user_name: player, password: "demo1234" },
  });
  const { s, m } = await response.json();
  if (s !== "s") throw new Error(`"${player}" can't log in: ${m}`);
}
