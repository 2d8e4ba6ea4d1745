import { expect, onTestFinished, test } from "vitest";
import { requestGetParsed, requestMultipart } from "~/core/api/client";
import { clearPlayer, startSession } from "~/core/session";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { retryAsGuest } from "./retryAsGuest";

const office = fakeBackOffice({ logout: webPage() });
const logIn = () => requestMultipart("login", { user_name: "anna", password: "secret12" });

test.each([
  ["a login", "login", logIn, webPage()],
  ["a login whose page is missing", "login", logIn, withStatus(404, { message: "" })],
  ["the form for a new player", "register", () => requestGetParsed("register"), webPage()],
])("%s that leads elsewhere goes out once more, behind the end of the unheard session", async (...given) => {
  const [, path, request, page] = given;
  office.answers[path] = () => (office.requests("logout").length > 0 ? { s: "s" } : page);
  await expect(retryAsGuest(request)).resolves.toEqual({ status: 200, body: { s: "s" } });
  expect(office.asked().filter((asked) => asked !== "ajaxCSRFToken")).toEqual([path, "logout", path]);
});

test("a player who knows that he is in stays in", async () => {
  startSession();
  onTestFinished(clearPlayer);
  office.answers.register = webPage();
  await retryAsGuest(() => requestGetParsed("register"));
  expect(office.asked()).toEqual(["register"]);
});

test.each([
  [1, "a refusal", { s: "f" }],
  [1, "a refusal without a word", withStatus(401)],
  [1, "a page that refuses", webPage("<html>Forbidden</html>", 403)],
  [1, "a page of whoever stands between", webPage("<html>Bad Gateway</html>", 502)],
  [1, "no answer", () => Promise.reject(new TypeError("offline"))],
  [2, "a page each time", webPage()],
])("no more than %i times a login goes out that gets %s", async (times, _, answer) => {
  office.answers.login = answer;
  await retryAsGuest(logIn).catch(() => {});
  expect(office.requests("login")).toHaveLength(times);
});
