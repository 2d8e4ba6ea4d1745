/*
 * Runs the client's request functions against a fake back office, and checks which requests are
 * sent, in which order, with which headers, and how each call settles. Config, session and notices
 * are shared module state, so they are reset before each test. A test sets a response for one path
 * in `office.responses`, or for the remaining paths with `setResponse`. Some responses are
 * functions that hold the reply back, so that a login, a logout or another request can happen in
 * between. The result then shows in the status or error class, the recorded requests and the
 * session state.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import type { HttpRequest, RawResponse } from "~/platform/http";
import { platformFetch } from "~/platform/platformFetch";
import { readPreference, writePreference } from "~/platform/preferences";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { useNavigationState } from "../navigationState";
import { text } from "../records/read";
import { readSiteConfig } from "../records/siteConfig";
import { checkSessionOwner, clearPlayer, createPlayerStore, isLoggedIn, startSession } from "../session";
import { useSiteState } from "../siteState";
import {
  requestGetExclusive,
  requestGetParsed,
  requestLogout,
  requestMultipart,
  requestPostJson,
  requestPostQuery,
} from "./client";
import { csrfToken } from "./csrfToken";
import { NetworkError, OutcomeUnknownError, RequestError, SessionChangedError } from "./errors";
import { fetchData } from "./fetchData";
import { publicData, queryClient } from "./queryClient";

const office = fakeBackOffice({ "": {} });
/** Sets the response for all paths that have no separate response. */
const setResponse = (response: unknown) => {
  office.responses[""] = response;
};

beforeEach(() => {
  useSiteState.setState({
    // With invisible characters, as if copied from a web page.
    config: readSiteConfig({ "d-key": "\u200bD", "x-api-key": "K\u2060 " }, "https://office.example/"),
  });
  clearPlayer();
  useNavigationState.setState({ sessionNotice: false, goneNotice: undefined });
});

/**
 * Returns the first request to this path, or `undefined` if there was none. The tests also use it
 * to prove that something has not been sent.
 */
const findRequest = (path: string) => office.requests(path)[0];

test("parallel POSTs share one CSRF token, later GETs send it as well, and a request with a form sets no content type", async () => {
  await requestGetParsed("profile");
  // A GET only adds a token that is already known. It never loads one, so no `ajaxCSRFToken`
  // request may appear here.
  expect(office.requestedPaths()).toEqual(["profile"]);
  await Promise.all([
    requestPostJson("getBal"),
    requestPostJson("chg-pass", { a: 1 }),
    requestMultipart("login", { user_name: "demo" }),
  ]);
  // All three POSTs ask for a token before one has arrived, so they have to wait for the same
  // token request.
  expect(office.requests("ajaxCSRFToken")).toHaveLength(1);
  const form = findRequest("login");
  // The values are "D" and "K" although the config contains invisible characters and a space
  // around them. Those must be gone before the values are used as headers.
  expect(form?.headers).toMatchObject({ "X-CSRF-TOKEN": "token1", "d-key": "D", "x-api-key": "K" });
  expect(form?.headers).not.toHaveProperty("Content-Type");
  await requestGetParsed("promotion");
  expect(findRequest("promotion")?.headers).toMatchObject({ "X-CSRF-TOKEN": "token1" });
});

test.each([
  [
    "an iPhone",
    "loads a new CSRF token",
    ["ajaxCSRFToken", "login", "ajaxCSRFToken", "withdraw-submit", "chg-pass"],
  ],
  ["an Android phone", "reuses the CSRF token", ["ajaxCSRFToken", "login", "withdraw-submit", "chg-pass"]],
])("on %s, the first POST after a pause of 5 seconds %s", async (phone, _, paths) => {
  // Only Apple's mobile browsers define `navigator.standalone`, so the property marks the device
  // as an iPhone even with the value `false`.
  if (phone === "an iPhone") Object.assign(navigator, { standalone: false });
  // Only the clock is faked. Real timers keep running, so the requests finish normally and the
  // pause is just a jump of the clock.
  vi.useFakeTimers({ toFake: ["Date"] });
  await requestPostJson("login");
  vi.setSystemTime(Date.now() + 5_000);
  await requestPostJson("withdraw-submit");
  await requestPostJson("chg-pass");
  // The clock and `navigator` are restored before the paths are compared, so a wrong list doesn't
  // affect later tests.
  vi.useRealTimers();
  Reflect.deleteProperty(navigator, "standalone");
  expect(office.requestedPaths()).toEqual(paths);
});

test("a POST is repeated once with a new CSRF token if the old one is refused", async () => {
  const tokenOf = (request: HttpRequest) => request.headers?.["X-CSRF-TOKEN"];
  setResponse((request: HttpRequest) =>
    tokenOf(request) === "token1" ? withStatus(419, { message: "CSRF token mismatch." }) : { s: "s" },
  );
  await expect(requestPostJson("chg-pass", {})).resolves.toMatchObject({ status: 200 });
  // Now every token is refused. `post` has to return the second 419 to the caller instead of
  // trying again and again.
  setResponse(withStatus(419, undefined));
  office.clearRequests();
  await expect(requestPostJson("chg-pass", {})).resolves.toMatchObject({ status: 419 });
  // These are the POST with the token kept from the first part, the token request, which has no
  // token header itself, and the repeated POST with the new token.
  expect(office.requests().map(tokenOf)).toEqual(["token2", undefined, "token3"]);
  // With the same `X-Once` value, the web server would reject the second request as a duplicate.
  const [first, , second] = office.requests().map(({ headers }) => headers?.["X-Once"]);
  expect(first).toBeTruthy();
  expect(second).not.toBe(first);
});

// The 419 sets `ownerCheckNeeded`, so the second attempt loads a new token and then
// `getCommonViewData` before it sends the deposit again. Anna's ID lets the deposit through,
// another ID ends the session, and a status of 500 proves nothing, so the deposit is held back as
// a precaution.
test.each([
  ["sent again if the session still belongs to the player", { player_object_id: "anna" }, 200, 2],
  [
    "not sent again if the session belongs to another player",
    { player_object_id: "stranger" },
    SessionChangedError,
    1,
  ],
  ["not sent again if the session's player can't be loaded", withStatus(500), NetworkError, 1],
])("after its CSRF token was refused, a deposit is %s", async (_, common, outcome, sent) => {
  startSession();
  // Stores whose session this is. The ID in the later `getCommonViewData` response is compared
  // with this one.
  checkSessionOwner("anna");
  office.responses.getCommonViewData = common;
  setResponse(({ headers }: HttpRequest) =>
    headers?.["X-CSRF-TOKEN"] === "token1" ? withStatus(419, undefined) : { s: "s" },
  );
  const response = requestMultipart("deposits_store", {});
  if (typeof outcome === "number") await expect(response).resolves.toMatchObject({ status: outcome });
  else await expect(response).rejects.toBeInstanceOf(outcome);
  expect(office.requests("deposits_store")).toHaveLength(sent);
  // A failed owner check stops the deposit but doesn't log the player out. Only a different
  // player's ID does that.
  expect(isLoggedIn()).toBe(outcome !== SessionChangedError);
});

// In the first case, `sendWithToken` notices that the token was replaced. In the second, the
// failed token request sets `ownerCheckNeeded`, and this flag has to last until the next POST,
// because the check must not depend on an old token that can still be compared.
test.each([
  ["a pause", 0],
  ["a pause and a failed attempt", 1],
])("on an iPhone, a deposit after %s isn't sent in another player's session", async (_, failedAttempts) => {
  Object.assign(navigator, { standalone: false });
  vi.useFakeTimers({ toFake: ["Date"] });
  // Registered as a cleanup, so the clock and `navigator` are also restored if an assertion below
  // fails.
  onTestFinished(() => {
    vi.useRealTimers();
    Reflect.deleteProperty(navigator, "standalone");
  });
  startSession();
  checkSessionOwner("anna");
  // Loads a token before the pause. Without a known token, a new one wouldn't count as replaced,
  // and no owner check would follow.
  await csrfToken();
  vi.setSystemTime(Date.now() + 60_000);
  office.responses.getCommonViewData = { player_object_id: "stranger" };
  const { ajaxCSRFToken } = office.responses;
  if (failedAttempts > 0) {
    office.responses.ajaxCSRFToken = () => Promise.reject(new TypeError("offline"));
    await expect(requestMultipart("deposits_store", {})).rejects.toBeInstanceOf(NetworkError);
  }
  office.responses.ajaxCSRFToken = ajaxCSRFToken;
  await expect(requestMultipart("deposits_store", {})).rejects.toBeInstanceOf(SessionChangedError);
  // The owner check comes before the POST, so the deposit must not have been sent even once.
  expect(office.requests("deposits_store")).toEqual([]);
});

test("a POST that still waits for its CSRF token isn't sent after a new login", async () => {
  // The call runs synchronously until it waits for the token, so it has already stored the old
  // session number when `startSession` runs on the next line.
  const late = requestPostJson("withdraw-submit", {});
  startSession();
  await expect(late).rejects.toBeInstanceOf(SessionChangedError);
  expect(findRequest("withdraw-submit")).toBeUndefined();
});

test("`fetchData` rejects with the reason of a refusal instead of its general text", async () => {
  setResponse(
    withStatus(422, { message: "The given data was invalid.", errors: { code: ["Unknown code"] } }),
  );
  await expect(fetchData("getBal", String)).rejects.toMatchObject({ serverMessage: "Unknown code" });
});

test("after status 500, `fetchData` rejects with the server's message, but `requestGetParsed` resolves", async () => {
  setResponse(withStatus(500, { message: "Too busy" }));
  await expect(fetchData("promotion", text)).rejects.toEqual(new RequestError("Too busy", 500));
  await expect(requestGetParsed("promotion")).resolves.toMatchObject({ status: 500 });
});

// A write request may have been carried out in both cases. Without a response there is nothing to
// read, and a page that is neither JSON nor a 4xx doesn't tell either, so the error must not look
// like a plain network failure.
test.each([
  ["no response", () => Promise.reject(new TypeError("offline"))],
  ["a web page instead of JSON", webPage()],
])("a POST that gets %s has an unknown outcome", async (_, response) => {
  setResponse(response);
  await expect(requestPostJson("withdraw-submit", {})).rejects.toBeInstanceOf(OutcomeUnknownError);
});

test("a POST that gets a web page with status 413 resolves, because the server has refused it", async () => {
  // `toApiResponse` accepts any 4xx without readable JSON. The caller then gets the status with an
  // `undefined` body.
  setResponse(webPage("<html>Request Entity Too Large</html>", 413));
  await expect(requestMultipart("deposits_store", {})).resolves.toMatchObject({ status: 413 });
});

test("ten responses with status 401 end the session once, and delete the player's data, but no public data", async () => {
  const money = createPlayerStore({ amount: 0 });
  startSession();
  money.setState({ amount: 5 });
  writePreference("loginUserName", "demo");
  writePreference("isLoggedIn", "yes");
  queryClient.setQueryData(["getBal"], 5);
  // Stored with `publicData` as its `meta`, unlike the balance above. This mark is what lets an
  // entry survive the end of the session.
  await queryClient.fetchQuery({ queryKey: ["jackpot"], queryFn: () => 8, meta: publicData });
  const notices: unknown[] = [];
  // Records each change of the notice, not just its last value, so a notice that is hidden again
  // would be noticed too.
  const stop = useNavigationState.subscribe((s, was) => {
    if (s.sessionNotice !== was.sessionNotice) notices.push(s.sessionNotice);
  });
  // The capital letters check that the message is recognised regardless of case.
  setResponse(withStatus(401, { message: "Sesi berakhir, SILAHKAN masuk" }));
  const results = await Promise.allSettled(Array.from({ length: 10 }, () => requestGetParsed("profile")));
  stop();
  expect(results.every((r) => r.status === "rejected" && r.reason instanceof SessionChangedError)).toBe(true);
  expect(notices).toEqual([true]);
  expect(isLoggedIn()).toBe(false);
  expect([money.getState().amount, readPreference("loginUserName"), readPreference("isLoggedIn")]).toEqual([
    0,
    undefined,
    undefined,
  ]);
  expect(queryClient.getQueryData(["getBal"])).toBeUndefined();
  expect(queryClient.getQueryData(["jackpot"])).toBe(8);
});

// These are write requests, so `endsSession` alone decides about a 401, without the `getBal` check
// that read requests get. The code 1203 counts as a reason just like a text does, so that 401
// leaves the session alone.
test.each([
  [401, { message: "Unauthenticated." }, "ends the session", true],
  [401, { message: "Unauthenticated.", errors: ["Token expired"] }, "ends the session", true],
  [401, {}, "ends the session", true],
  [401, { s: "f", m: "This PIN is wrong" }, "doesn't end the session", false],
  [401, { s: "f", m: 1203 }, "doesn't end the session", false],
  [422, { message: "Invalid", errors: ["Taken, silahkan masuk"] }, "doesn't end the session", false],
  [200, { message: "Silahkan masukkan jumlah yang benar" }, "doesn't end the session", false],
  [200, { s: "s", message: "Password changed. Silahkan masuk kembali" }, "doesn't end the session", false],
  [200, { s: "f", m: "Silahkan masuk kembali" }, "ends the session", true],
])("a response with status %i and the body %j %s", async (status, body, _, notice) => {
  // Without a logged-in player, `inspectResponse` would only forget the token, and the notice
  // would never appear.
  startSession();
  setResponse(withStatus(status, body));
  // The request rejects if the session ends and resolves otherwise. Only the state afterwards
  // matters here, so both are accepted.
  await Promise.allSettled([requestPostJson("withdraw-submit")]);
  expect(useNavigationState.getState().sessionNotice).toBe(notice);
  expect(isLoggedIn()).toBe(!notice);
});

// A 401 without a reason is ambiguous for a read request, so `send` asks for `getBal` first. Only
// a refusal of `getBal` itself ends the session. If that request fails, its error is ignored and
// the caller gets the original 401.
test.each([
  ["the player stays logged in if the balance loads", { data: "5" }, true],
  ["the player is logged out if the balance is refused, too", withStatus(401), false],
  [
    "the player stays logged in if the balance request fails",
    () => Promise.reject(new TypeError("offline")),
    true,
  ],
])('after a response with status 401 and "Unauthenticated.", %s', async (_, getBal, staysLoggedIn) => {
  startSession();
  setResponse(withStatus(401, { message: "Unauthenticated." }));
  office.responses.getBal = getBal;
  const outcome = requestPostQuery("pusher/auth");
  if (staysLoggedIn) await expect(outcome).resolves.toMatchObject({ status: 401 });
  else await expect(outcome).rejects.toBeInstanceOf(SessionChangedError);
  expect(isLoggedIn()).toBe(staysLoggedIn);
});

test("a response that asks for a login doesn't end the session if the player has logged in since the request", async () => {
  let respond = () => {};
  setResponse(() => new Promise((resolve) => (respond = () => resolve({ message: "silahkan masuk" }))));
  const late = requestGetParsed("profile");
  // Waits until the request has really been sent. Otherwise the login below could come before it,
  // and no late response would be tested.
  await vi.waitFor(() => expect(findRequest("profile")).toBeDefined());
  startSession();
  respond();
  // `send` compares the session numbers before it looks at the content, so the old "please log in"
  // never reaches the new session.
  await expect(late).rejects.toBeInstanceOf(SessionChangedError);
  expect(isLoggedIn()).toBe(true);
});

test("the end of a session aborts read requests, including POSTs, but not write requests", async () => {
  // These responses never arrive. The promise only settles when the request's signal aborts it, so
  // a request without a signal stays pending.
  setResponse(({ signal }: HttpRequest) => new Promise((_, fail) => signal?.addEventListener("abort", fail)));
  const reads = [requestGetParsed("profile"), requestPostQuery("getZUDLotteryResults")];
  void requestPostJson("withdraw-submit");
  // The four requests are the GET, one token request shared by both POSTs, and the two POSTs
  // themselves.
  await vi.waitFor(() => expect(office.requests()).toHaveLength(4));
  clearPlayer();
  for (const read of reads) await expect(read).rejects.toBeInstanceOf(SessionChangedError);
  expect(findRequest("withdraw-submit")?.signal).toBeUndefined();
});

test.each([
  [
    "a request for the withdrawal form waits for earlier requests",
    () => requestGetExclusive("account/withdrawal"),
    "account/withdrawal",
  ],
  ["a logout doesn't wait for requests that it can abort", () => requestLogout(), "logout"],
])("%s, and later requests wait for its response", async (_, request, path) => {
  const finish = new Map<string, () => void>();
  // Keeps a function for each URL that finishes its response, so the test decides the order in
  // which requests end. The keys also show what has been sent so far.
  setResponse(({ url }: HttpRequest) => new Promise((resolve) => finish.set(url, () => resolve({}))));
  const requestedPaths = () => [...finish.keys()].map((url) => url.replace("https://office.example/", ""));
  // A logout makes this read reject. The error becomes a normal value, so it isn't reported as
  // unhandled and `await before` works in both cases.
  const before = requestGetParsed("getBal").catch((error) => error);
  await vi.waitFor(() => expect(requestedPaths()).toEqual(["getBal"]));
  const alone = request();
  const after = requestGetParsed("profile");
  // Gives requests that ought to wait enough time to be sent by mistake. Without this delay, the
  // next check would pass too early.
  await new Promise((resolve) => setTimeout(resolve, 20));
  // A logout aborts pending reads. A request for a form waits for them.
  expect(requestedPaths()).toEqual(path === "logout" ? ["getBal", path] : ["getBal"]);
  finish.get("https://office.example/getBal")?.();
  await before;
  await vi.waitFor(() => expect(requestedPaths()).toEqual(["getBal", path]));
  finish.get(`https://office.example/${path}`)?.();
  await alone;
  // The later read may only start after the exclusive request has its response, although it was
  // called long before.
  await vi.waitFor(() => expect(requestedPaths()).toEqual(["getBal", path, "profile"]));
  finish.get("https://office.example/profile")?.();
  await after;
});

test.each([
  ["a request for a captcha image", () => requestGetExclusive("captcha-image-form"), 6],
  ["a logout", () => requestLogout(), 15],
])("%s without a response blocks read requests for $2 seconds", async (_, request, seconds) => {
  // Fakes the timers as well as the clock, because the waiting time has to pass without a real
  // delay.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  setResponse(() => new Promise(() => {}));
  void request().catch(() => {});
  void requestGetParsed("profile").catch(() => {});
  // Stops 1 ms before the limit, and the next step ends 1 ms after it. For 6 seconds, the checks
  // run at 5,999 ms and 6,001 ms, so a limit that is clearly shorter or longer fails.
  await vi.advanceTimersByTimeAsync(seconds * 1000 - 1);
  expect(findRequest("profile")).toBeUndefined();
  await vi.advanceTimersByTimeAsync(2);
  expect(findRequest("profile")).toBeDefined();
});

test.each([
  [
    "waits until a request for the deposit form has finished",
    () => requestGetExclusive("account/load_deposit_form"),
    200,
  ],
  [
    "waits for a logout, and then isn't sent",
    () => requestLogout().finally(clearPlayer),
    SessionChangedError,
  ],
])("a request for the withdrawal form %s", async (_, request, outcome) => {
  startSession();
  let finish = () => {};
  setResponse(() => new Promise((resolve) => (finish = () => resolve({}))));
  const first = request();
  await vi.waitFor(() => expect(office.requestedPaths()).toHaveLength(1));
  // Turns success into the status and failure into the error class. Both cases can then be
  // compared with `outcome`, and an early rejection is already handled.
  const form = requestGetExclusive("account/withdrawal").then(
    ({ status }) => status,
    (error) => error.constructor,
  );
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(findRequest("account/withdrawal")).toBeUndefined();
  // Later requests are answered at once. The first one still waits for `finish`, because it got
  // its response function earlier.
  setResponse({});
  finish();
  await first;
  expect(await form).toBe(outcome);
  expect(office.requests("account/withdrawal")).toHaveLength(outcome === 200 ? 1 : 0);
});

test("two requests for forms that start at the same time are sent one after the other", async () => {
  let pending = 0;
  setResponse(async () => {
    pending += 1;
    await new Promise((resolve) => setTimeout(resolve, 10));
    // Returns the number of requests that were open, including this one, and then subtracts it. If
    // both ran at once, the first would return 2, so two results of 1 prove that they didn't
    // overlap.
    return pending--;
  });
  const forms = ["account/load_deposit_form", "account/withdrawal"] as const;
  expect(await Promise.all(forms.map(requestGetExclusive))).toMatchObject([{ body: 1 }, { body: 1 }]);
});

test("a request for a form also waits for a read request that is still loading its CSRF token", async () => {
  let form: Promise<unknown> | undefined;
  const shortDelay = () => new Promise((resolve) => setTimeout(resolve, 10));
  office.responses.ajaxCSRFToken = async () => {
    await shortDelay();
    // The form is requested while the read has only sent its token request. The read must keep its
    // place in the queue from the token request until its own response.
    form = requestGetExclusive("account/withdrawal");
    return { data: "token" };
  };
  // Answers with the paths requested up to that moment. A form request that didn't wait would be
  // in this list.
  office.responses.checkWalletAmount = () => shortDelay().then(office.requestedPaths);
  expect(await requestPostQuery("checkWalletAmount")).toMatchObject({
    body: ["ajaxCSRFToken", "checkWalletAmount"],
  });
  // Lets the form request finish, so that it doesn't run into the next test.
  await form;
});

test("a logout waits for a read request that can't be aborted, because its response could restore the old cookie", async () => {
  // Waits until no request of the previous test is pending.
  await requestGetParsed("profile");
  office.clearRequests();
  let respond = (_: RawResponse) => {};
  // This fetch ignores the abort signal, like a request that the platform can't cancel. It stays
  // open until `respond` is called.
  vi.mocked(platformFetch).mockImplementationOnce(() => new Promise((resolve) => (respond = resolve)));
  // The expectation is attached before the logout starts, so the rejection that the logout causes
  // is handled from the beginning.
  const read = expect(requestGetParsed("getBal")).rejects.toBeInstanceOf(SessionChangedError);
  const logout = requestLogout();
  // The caller is rejected right away although the underlying request is still open. The logout
  // has to wait for that request, not for the caller's promise.
  await read;
  expect(office.requestedPaths()).toEqual(["getBal"]);
  respond({ status: 200, body: "{}" });
  expect(await logout).toBe(true);
});

test("a guest's request with the response status 401 resolves, and no notice of an expired session is shown", async () => {
  setResponse(withStatus(401, { message: "Silahkan masuk terlebih dahulu" }));
  // A guest has no session to end, so the session number stays the same and `send` returns the
  // response instead of throwing.
  await expect(requestPostJson("profile")).resolves.toMatchObject({ status: 401 });
  expect(useNavigationState.getState().sessionNotice).toBe(false);
});

test("a response with status 410 shows a notice with the site's message", async () => {
  setResponse(withStatus(410, { exception: "Gone", message: "We moved" }));
  await requestGetParsed("promotion");
  expect(useNavigationState.getState().goneNotice).toEqual({ title: "410", message: "We moved" });
});

test("a crash report contains the server's message without the values of the request", async () => {
  const config = readSiteConfig({ analytics: true }, "https://office.example/");
  useSiteState.setState({ config });
  setResponse(withStatus(500, { exception: "E", message: "Deadlock: secret123 for secret12" }));
  // One password is the beginning of the other. If "secret12" were replaced first, the message
  // would still contain the 3 of "secret123", so the longer value has to be replaced before the
  // shorter one.
  await requestPostJson("chg-pass", { currentPwd: "secret12", newPwd: "secret123" });
  const report = new URLSearchParams(findRequest("report-error.php")?.text);
  expect(report.get("message")).toMatch(/^Deadlock: … for …--/);
});
