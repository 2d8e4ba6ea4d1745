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
])("logs out and sends the request again after %s", async (...given) => {
  const [, path, request, page] = given;
  office.responses[path] = () => (office.requests("logout").length > 0 ? { s: "s" } : page);
  await expect(retryAsGuest(request)).resolves.toEqual({ status: 200, body: { s: "s" } });
  expect(office.requestedPaths().filter((requested) => requested !== "ajaxCSRFToken")).toEqual([
    path,
    "logout",
    path,
  ]);
});

test("doesn't log out a player who is shown as logged in", async () => {
  startSession();
  onTestFinished(clearPlayer);
  office.responses.register = webPage();
  await retryAsGuest(() => requestGetParsed("register"));
  expect(office.requestedPaths()).toEqual(["register"]);
});

test.each([
  [1, "a refusal", { s: "f" }],
  [1, "a refusal without a message", withStatus(401)],
  [1, "a web page with status 403", webPage("<html>Forbidden</html>", 403)],
  [1, "a gateway's error page", webPage("<html>Bad Gateway</html>", 502)],
  [1, "missing", () => Promise.reject(new TypeError("offline"))],
  [2, "a web page each time", webPage()],
])("sends a login %i times if the response is %s", async (times, _, response) => {
  office.responses.login = response;
  await retryAsGuest(requestLogin).catch(() => {});
  expect(office.requests("login")).toHaveLength(times);
});
