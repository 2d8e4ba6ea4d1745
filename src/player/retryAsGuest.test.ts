/*
 * Checks when `retryAsGuest` repeats a request, by looking at which requests reach a fake back
 * office and in what order. The tests share one office whose responses are reset before each test,
 * so a test only sets the path it needs.
 */
import { expect, onTestFinished, test } from "vitest";
import { requestGetParsed, requestMultipart } from "~/core/api/client";
import { clearPlayer, startSession } from "~/core/session";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { retryAsGuest } from "./retryAsGuest";

const office = fakeBackOffice({ logout: webPage() });
const requestLogin = () => requestMultipart("login", { user_name: "anna", password: "secret12" });

test.each([
  ["a redirected login", "login", requestLogin, webPage()],
  ["a login redirected to a missing page", "login", requestLogin, withStatus(404, { message: "" })],
  [
    "a redirected request for the registration form",
    "register",
    () => requestGetParsed("register"),
    webPage(),
  ],
])("`retryAsGuest` logs out and sends the request again after %s", async (...given) => {
  const [, path, request, page] = given;
  // The answer depends on the order of calls: the page before a logout, success after it. A retry
  // without the logout would get the page again.
  office.responses[path] = () => (office.requests("logout").length > 0 ? { s: "s" } : page);
  await expect(retryAsGuest(request)).resolves.toEqual({ status: 200, body: { s: "s" } });
  expect(office.requestedPaths().filter((requested) => requested !== "ajaxCSRFToken")).toEqual([
    path,
    "logout",
    path,
  ]);
});

test("`retryAsGuest` doesn't log out a player who is shown as logged in", async () => {
  startSession();
  // The session would outlast this test. With a player logged in, `retryAsGuest` returns without a
  // logout or a second request, so the last case below would count one login instead of two.
  onTestFinished(clearPlayer);
  office.responses.register = webPage();
  await retryAsGuest(() => requestGetParsed("register"));
  expect(office.requestedPaths()).toEqual(["register"]);
});

test.each([
  ["once if the response is a refusal", 1, { s: "f" }],
  ["once if the response is a refusal without a message", 1, withStatus(401)],
  ["once if the response is a web page with status 403", 1, webPage("<html>Forbidden</html>", 403)],
  ["once if the response is a web page with status 502", 1, webPage("<html>Bad Gateway</html>", 502)],
  ["once if there is no response", 1, () => Promise.reject(new TypeError("offline"))],
  ["only twice if the response is a web page each time", 2, webPage()],
])("`retryAsGuest` sends a login %s", async (_, times, response) => {
  office.responses.login = response;
  // Some of these cases reject, which doesn't matter here: only the number of logins counts.
  await retryAsGuest(requestLogin).catch(() => {});
  expect(office.requests("login")).toHaveLength(times);
});
