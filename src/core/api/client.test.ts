import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import type { HttpReply, HttpRequest } from "~/platform/http";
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
import { forEverybody, queryClient } from "./queryClient";

const office = fakeBackOffice({ "": {} });
/** Sets the answer to everything but the question for a token. */
const answer = (said: unknown) => {
  office.answers[""] = said;
};

beforeEach(() => {
  useSiteState.setState({
    // As copied from a page.
    config: readSiteConfig({ "d-key": "\u200bD", "x-api-key": "K\u2060 " }, "https://office.example/"),
  });
  clearPlayer();
  useNavigationState.setState({ sessionNotice: false, goneNotice: undefined });
});

const requestTo = (path: string) => office.requests(path)[0];

test("three posts at once share one token, and questions then carry it; a form keeps its own content type", async () => {
  await requestGetParsed("profile");
  expect(office.asked()).toEqual(["profile"]);
  await Promise.all([
    requestPostJson("getBal"),
    requestPostJson("chg-pass", { a: 1 }),
    requestMultipart("login", { user_name: "demo" }),
  ]);
  expect(office.requests("ajaxCSRFToken")).toHaveLength(1);
  const form = requestTo("login");
  expect(form?.headers).toMatchObject({ "X-CSRF-TOKEN": "token1", "d-key": "D", "x-api-key": "K" });
  expect(form?.headers).not.toHaveProperty("Content-Type");
  await requestGetParsed("promotion");
  expect(requestTo("promotion")?.headers).toMatchObject({ "X-CSRF-TOKEN": "token1" });
});

test.each([
  ["an iPhone", ["ajaxCSRFToken", "login", "ajaxCSRFToken", "withdraw-submit", "chg-pass"]],
  ["any other phone", ["ajaxCSRFToken", "login", "withdraw-submit", "chg-pass"]],
])("after a silence %s sends a post over a line that stands", async (phone, asked) => {
  if (phone === "an iPhone") Object.assign(navigator, { standalone: false });
  vi.useFakeTimers({ toFake: ["Date"] });
  await requestPostJson("login");
  vi.setSystemTime(Date.now() + 5_000);
  await requestPostJson("withdraw-submit");
  await requestPostJson("chg-pass");
  vi.useRealTimers();
  Reflect.deleteProperty(navigator, "standalone");
  expect(office.asked()).toEqual(asked);
});

test("a refused token is replaced, and the post goes out once more", async () => {
  const tokenOf = (request: HttpRequest) => request.headers?.["X-CSRF-TOKEN"];
  answer((request: HttpRequest) =>
    tokenOf(request) === "token1" ? withStatus(419, { message: "CSRF token mismatch." }) : { s: "s" },
  );
  await expect(requestPostJson("chg-pass", {})).resolves.toMatchObject({ status: 200 });
  answer(withStatus(419, undefined));
  office.forget();
  await expect(requestPostJson("chg-pass", {})).resolves.toMatchObject({ status: 419 });
  expect(office.requests().map(tokenOf)).toEqual(["token2", undefined, "token3"]);
  // With the same mark the web server would take the second for a copy that the browser has sent by itself.
  const [first, , second] = office.requests().map(({ headers }) => headers?.["X-Once"]);
  expect(first).toBeTruthy();
  expect(second).not.toBe(first);
});

test.each([
  ["the same player", { player_object_id: "anna" }, 200, 2],
  ["another player", { player_object_id: "stranger" }, SessionChangedError, 1],
  ["nobody who can be asked", withStatus(500), NetworkError, 1],
])("money whose token was refused goes out again for %s", async (_, common, outcome, sent) => {
  startSession();
  checkSessionOwner("anna");
  office.answers.getCommonViewData = common;
  answer(({ headers }: HttpRequest) =>
    headers?.["X-CSRF-TOKEN"] === "token1" ? withStatus(419, undefined) : { s: "s" },
  );
  const reply = requestMultipart("deposits_store", {});
  if (typeof outcome === "number") await expect(reply).resolves.toMatchObject({ status: outcome });
  else await expect(reply).rejects.toBeInstanceOf(outcome);
  expect(office.requests("deposits_store")).toHaveLength(sent);
  expect(isLoggedIn()).toBe(outcome !== SessionChangedError);
});

test.each([0, 1])(
  "a foreign session that an iPhone finds after a silence gets no money, also after %i tries without a line",
  async (tries) => {
    Object.assign(navigator, { standalone: false });
    vi.useFakeTimers({ toFake: ["Date"] });
    onTestFinished(() => {
      vi.useRealTimers();
      Reflect.deleteProperty(navigator, "standalone");
    });
    startSession();
    checkSessionOwner("anna");
    await csrfToken();
    vi.setSystemTime(Date.now() + 60_000);
    office.answers.getCommonViewData = { player_object_id: "stranger" };
    const { ajaxCSRFToken } = office.answers;
    if (tries > 0) {
      office.answers.ajaxCSRFToken = () => Promise.reject(new TypeError("offline"));
      await expect(requestMultipart("deposits_store", {})).rejects.toBeInstanceOf(NetworkError);
    }
    office.answers.ajaxCSRFToken = ajaxCSRFToken;
    await expect(requestMultipart("deposits_store", {})).rejects.toBeInstanceOf(SessionChangedError);
    expect(office.requests("deposits_store")).toEqual([]);
  },
);

test("a post that still waits for its token isn't sent in the name of the next player", async () => {
  const late = requestPostJson("withdraw-submit", {});
  startSession();
  await expect(late).rejects.toBeInstanceOf(SessionChangedError);
  expect(requestTo("withdraw-submit")).toBeUndefined();
});

test("a question with a bad status fails with the reply's own words", async () => {
  answer(withStatus(500, { message: "Too busy" }));
  await expect(fetchData("promotion", text)).rejects.toEqual(new RequestError("Too busy", 500));
  await expect(requestGetParsed("promotion")).resolves.toMatchObject({ status: 500 });
});

test.each([
  ["no reply", () => Promise.reject(new TypeError("offline"))],
  ["no JSON", webPage()],
])("a post with %s has an unknown outcome", async (_, reply) => {
  answer(reply);
  await expect(requestPostJson("withdraw-submit", {})).rejects.toBeInstanceOf(OutcomeUnknownError);
});

test("a page that refuses a post leaves no doubt", async () => {
  answer(webPage("<html>Request Entity Too Large</html>", 413));
  await expect(requestMultipart("deposits_store", {})).resolves.toMatchObject({ status: 413 });
});

test("ten refused replies end the session once and leave nothing of the player", async () => {
  const money = createPlayerStore({ amount: 0 });
  startSession();
  money.setState({ amount: 5 });
  writePreference("loginUserName", "demo");
  writePreference("isLoggedIn", "yes");
  queryClient.setQueryData(["getBal"], 5);
  await queryClient.fetchQuery({ queryKey: ["jackpot"], queryFn: () => 8, meta: forEverybody });
  const notices: unknown[] = [];
  const stop = useNavigationState.subscribe((s, was) => {
    if (s.sessionNotice !== was.sessionNotice) notices.push(s.sessionNotice);
  });
  answer(withStatus(401, { message: "Sesi berakhir, SILAHKAN masuk" }));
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

test.each([
  [401, { message: "Unauthenticated." }, true],
  [401, {}, true],
  [401, { s: "f", m: "This PIN is wrong" }, false],
  [401, { s: "f", m: 1203 }, false],
  [200, { message: "Silahkan masukkan jumlah yang benar" }, false],
  [200, { s: "s", message: "Password changed. Silahkan masuk kembali" }, false],
  [200, { s: "f", m: "Silahkan masuk kembali" }, true],
])("status %i with %j ends the session: %s", async (status, body, notice) => {
  startSession();
  answer(withStatus(status, body));
  await Promise.allSettled([requestPostJson("withdraw-submit")]);
  expect(useNavigationState.getState().sessionNotice).toBe(notice);
  expect(isLoggedIn()).toBe(!notice);
});

test.each([
  ["whom it tells his balance", { data: "5" }, true],
  ["whom it refuses that, too", withStatus(401), false],
  ["who is then out of reach", () => Promise.reject(new TypeError("offline")), true],
])("a question refused without a word leaves in a player %s: %j", async (_, getBal, stays) => {
  startSession();
  answer(withStatus(401, { message: "Unauthenticated." }));
  office.answers.getBal = getBal;
  const outcome = requestPostQuery("pusher/auth");
  if (stays) await expect(outcome).resolves.toMatchObject({ status: 401 });
  else await expect(outcome).rejects.toBeInstanceOf(SessionChangedError);
  expect(isLoggedIn()).toBe(stays);
});

test("a late refusal from before the login leaves the new player in", async () => {
  let arrive = () => {};
  answer(() => new Promise((resolve) => (arrive = () => resolve({ message: "silahkan masuk" }))));
  const late = requestGetParsed("profile");
  await vi.waitFor(() => expect(requestTo("profile")).toBeDefined());
  startSession();
  arrive();
  await expect(late).rejects.toBeInstanceOf(SessionChangedError);
  expect(isLoggedIn()).toBe(true);
});

test("what is asked is broken off with its session, by POST as well; what is sent goes on", async () => {
  answer(({ signal }: HttpRequest) => new Promise((_, fail) => signal?.addEventListener("abort", fail)));
  const questions = [requestGetParsed("profile"), requestPostQuery("getZUDLotteryResults")];
  void requestPostJson("withdraw-submit");
  await vi.waitFor(() => expect(office.requests()).toHaveLength(4));
  clearPlayer();
  for (const question of questions) await expect(question).rejects.toBeInstanceOf(SessionChangedError);
  expect(requestTo("withdraw-submit")?.signal).toBeUndefined();
});

test.each([
  ["the form for a withdrawal", () => requestGetExclusive("account/withdrawal"), "account/withdrawal"],
  ["a logout", () => requestLogout(), "logout"],
])("%s has the session for itself: others ask before or after it", async (_, request, path) => {
  const finish = new Map<string, () => void>();
  answer(({ address }: HttpRequest) => new Promise((resolve) => finish.set(address, () => resolve({}))));
  const asked = () => [...finish.keys()].map((address) => address.replace("https://office.example/", ""));
  const before = requestGetParsed("getBal").catch((error) => error);
  await vi.waitFor(() => expect(asked()).toEqual(["getBal"]));
  const alone = request();
  const after = requestGetParsed("profile");
  await new Promise((resolve) => setTimeout(resolve, 20));
  // A logout breaks off the questions under way; a form waits until they are answered.
  expect(asked()).toEqual(path === "logout" ? ["getBal", path] : ["getBal"]);
  finish.get("https://office.example/getBal")?.();
  await before;
  await vi.waitFor(() => expect(asked()).toEqual(["getBal", path]));
  finish.get(`https://office.example/${path}`)?.();
  await alone;
  await vi.waitFor(() => expect(asked()).toEqual(["getBal", path, "profile"]));
  finish.get("https://office.example/profile")?.();
  await after;
});

test.each([
  ["a captcha's picture", () => requestGetExclusive("captcha-image-form"), 6],
  ["a logout", () => requestLogout(), 15],
])("%s that doesn't come holds other questions up for some seconds only", async (_, request, seconds) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  answer(() => new Promise(() => {}));
  void request().catch(() => {});
  void requestGetParsed("profile").catch(() => {});
  await vi.advanceTimersByTimeAsync(seconds * 1000 - 1);
  expect(requestTo("profile")).toBeUndefined();
  await vi.advanceTimersByTimeAsync(2);
  expect(requestTo("profile")).toBeDefined();
});

test.each([
  ["another form", () => requestGetExclusive("account/load_deposit_form"), 200],
  ["a logout", () => requestLogout().finally(clearPlayer), SessionChangedError],
])("a form waits for %s that is on its way", async (_, request, outcome) => {
  startSession();
  let finish = () => {};
  answer(() => new Promise((resolve) => (finish = () => resolve({}))));
  const first = request();
  await vi.waitFor(() => expect(office.asked()).toHaveLength(1));
  const form = requestGetExclusive("account/withdrawal").then(
    ({ status }) => status,
    (error) => error.constructor,
  );
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(requestTo("account/withdrawal")).toBeUndefined();
  answer({});
  finish();
  await first;
  expect(await form).toBe(outcome);
  expect(office.requests("account/withdrawal")).toHaveLength(outcome === 200 ? 1 : 0);
});

test("of two forms that are asked for in the same moment one waits for the other", async () => {
  let underWay = 0;
  answer(async () => {
    underWay += 1;
    await new Promise((resolve) => setTimeout(resolve, 10));
    return underWay--;
  });
  const forms = ["account/load_deposit_form", "account/withdrawal"] as const;
  expect(await Promise.all(forms.map(requestGetExclusive))).toMatchObject([{ body: 1 }, { body: 1 }]);
});

test("a form also waits for a question that is still getting its own token", async () => {
  let form: Promise<unknown> | undefined;
  const moment = () => new Promise((resolve) => setTimeout(resolve, 10));
  office.answers.ajaxCSRFToken = async () => {
    await moment();
    form = requestGetExclusive("account/withdrawal");
    return { data: "token" };
  };
  office.answers.checkWalletAmount = () => moment().then(office.asked);
  expect(await requestPostQuery("checkWalletAmount")).toMatchObject({
    body: ["ajaxCSRFToken", "checkWalletAmount"],
  });
  await form;
});

test("a logout waits for a question that the device can't break off: its answer may bring the old cookie", async () => {
  // By then nothing of the last test is under way.
  await requestGetParsed("profile");
  office.forget();
  let arrive = (_: HttpReply) => {};
  vi.mocked(platformFetch).mockImplementationOnce(() => new Promise((resolve) => (arrive = resolve)));
  const question = expect(requestGetParsed("getBal")).rejects.toBeInstanceOf(SessionChangedError);
  const logout = requestLogout();
  await question;
  expect(office.asked()).toEqual(["getBal"]);
  arrive({ status: 200, body: "{}" });
  expect(await logout).toBe(true);
});

test("a visitor has no session to end: the sender gets the message", async () => {
  answer(withStatus(401, { message: "Silahkan masuk terlebih dahulu" }));
  await expect(requestPostJson("profile")).resolves.toMatchObject({ status: 401 });
  expect(useNavigationState.getState().sessionNotice).toBe(false);
});

test("status 410 tells that the site has gone", async () => {
  answer(withStatus(410, { exception: "Gone", message: "We moved" }));
  await requestGetParsed("promotion");
  expect(useNavigationState.getState().goneNotice).toEqual({ title: "410", message: "We moved" });
});

test("a crash report repeats nothing of what was sent", async () => {
  const config = readSiteConfig({ analytics: true }, "https://office.example/");
  useSiteState.setState({ config });
  answer(withStatus(500, { exception: "E", message: "Deadlock: secret123 for secret12" }));
  await requestPostJson("chg-pass", { currentPwd: "secret12", newPwd: "secret123" });
  const report = new URLSearchParams(requestTo("report-error.php")?.text);
  expect(report.get("message")).toMatch(/^Deadlock: … for …--/);
});
