import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { requestMultipart } from "~/core/api/client";
import { useNavigationState } from "~/core/navigationState";
import { requiredPage } from "~/core/pageAfterLogin";
import { cachedProfile, reloadProfile } from "~/core/profile";
import { readCommonViewData } from "~/core/records/commonViewData";
import { checkSessionOwner, clearPlayer, isLoggedIn, startSession, useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { readFlag, readPreference, writePreference } from "~/platform/preferences";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { attemptLogin, type LoginAttempt } from "./attemptLogin";
import { logout } from "./logout";
import { restoreLogin } from "./rememberedLogin";

type Responses = Record<string, unknown>;
const office = fakeBackOffice();
const { requestedPaths } = office;

/** Requests to other paths fail as if the device were offline. */
const setResponses = (byPath: Responses) => {
  const { ajaxCSRFToken } = office.responses;
  office.responses = { ajaxCSRFToken, getCommonViewData: common(), ...byPath };
};
const sessionEnded = (status: number) => withStatus(status, { message: "Silahkan masuk" });

const common = (more = {}) => ({ website_settings: { agent_id: "DemoSite" }, ...more });
const profile = (user_name: string) => ({ data: { User: { user_name, agent_id: "REF9" } } });

const login = (byPath: Responses, attempt: LoginAttempt = {}) => {
  setResponses({ login: { s: "s" }, ...byPath });
  return attemptLogin(() => requestMultipart("login", { user_name: "typed", password: "secret12" }), {
    userName: "typed",
    ...attempt,
  });
};

beforeEach(() => {
  setResponses({});
  useSiteState.setState({ common: undefined });
  clearPlayer();
  useNavigationState.setState({ sessionNotice: false });
  localStorage.clear();
  sessionStorage.clear();
  office.clearRequests();
});

test("after a login, saves the player's name but not their password", async () => {
  writePreference("loginUserName", "somebody else");
  expect((await login({ profile: profile("Anna") }))?.kind).toBe("loggedIn");
  expect(isLoggedIn()).toBe(true);
  expect([
    readPreference("isLoggedIn"),
    readPreference("loginUserName"),
    readPreference("loginReferral"),
  ]).toEqual(["yes", "Anna", "REF9"]);
  expect(useNavigationState.getState()).toMatchObject({ pageKey: "Home", openMenu: undefined });
  expect(JSON.stringify(localStorage)).not.toContain("secret12");
});

const pin = { s: "s", action: "validate-pin", data: { forceResetPassword: true } };

test.each<[string, Responses, LoginAttempt, string]>([
  ["no required step", { profile: profile("Anna") }, {}, "Withdraw"],
  ["a required new password", { profile: profile("Anna") }, { passwordChange: true }, "ResetPasswordPath"],
  [
    "a generated user name",
    { profile: profile("xdemosite1") },
    { passwordChange: true },
    "ChangeUsernamePath",
  ],
  ["a generated user name and no profile", {}, { userName: "demosite1" }, "ChangeUsernamePath"],
  [
    "missing contact details",
    { profile: profile("demosite1"), getCommonViewData: common({ force_reset_email_phone: "mobile" }) },
    { passwordChange: true },
    "getPhoneNumber",
  ],
  [
    "no ID of the site",
    { profile: profile("Anna"), getCommonViewData: { website_settings: {} } },
    {},
    "Withdraw",
  ],
])("after a login with %s, opens the page $3", async (_, byPath, attempt, pageKey) => {
  useNavigationState.setState({ returnToPage: "Withdraw" });
  await login(byPath, attempt);
  expect(useNavigationState.getState().pageKey).toBe(pageKey);
});

test("completes the login after ten seconds without a profile, which is used when it arrives", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const respondToSecondRequest = (path: string, result: unknown) => () =>
    office.requests(path).length > 1 ? result : new Promise(() => {});
  const attempt = login({
    profile: respondToSecondRequest("profile", profile("Anna")),
    getCommonViewData: respondToSecondRequest(
      "getCommonViewData",
      common({ force_reset_email_phone: "mobile" }),
    ),
  });
  await vi.advanceTimersByTimeAsync(10_000);
  expect((await attempt)?.kind).toBe("loggedIn");
  expect(useNavigationState.getState().pageKey).toBe("Home");
  await vi.advanceTimersByTimeAsync(10);
  expect([readPreference("loginUserName"), requiredPage()]).toEqual(["Anna", "getPhoneNumber"]);
});

test.each([
  ["a server error", withStatus(500, { exception: "QueryException", message: "Deadlock found" })],
  ["a web page", webPage()],
])("reports an unknown outcome if a registration is answered with %s", async (_, submitregister) => {
  setResponses({ submitregister });
  const unknownMessage = "registrationOutcomeUnknown";
  expect(await attemptLogin(() => requestMultipart("submitregister", {}), { unknownMessage })).toEqual({
    kind: "refused",
    message: unknownMessage,
  });
});

test("shows a notice instead of a login error if the site no longer exists", async () => {
  expect(await login({ login: withStatus(410, { exception: "Gone", message: "We moved" }) })).toBeUndefined();
  expect(useNavigationState.getState().goneNotice).toMatchObject({ message: "We moved" });
  useNavigationState.setState({ goneNotice: undefined });
});

test("before the PIN, the player isn't logged in, but a required new password is remembered", async () => {
  const step = await login({ login: pin });
  expect(step).toEqual({ kind: "pin", mode: "validate-pin", passwordChange: true });
  expect([isLoggedIn(), cachedProfile(), readPreference("isLoggedIn")]).toEqual([
    false,
    undefined,
    undefined,
  ]);
  await login({ profile: profile("Anna") }, { passwordChange: step?.passwordChange });
  expect(readFlag("passwordChange")).toBe(true);
});

test("a second login waits for the first, and isn't sent if the first has succeeded", async () => {
  const first = login({ profile: profile("Anna") });
  const second = login({ profile: profile("Anna") });
  expect([(await first)?.kind, await second]).toEqual(["loggedIn", undefined]);
  expect(requestedPaths().filter((path) => path === "login")).toHaveLength(1);
});

test("reloads the client if a late response has logged in another player", async () => {
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  let respond = (_: unknown) => {};
  setResponses({ profile: profile("Bela") });
  await reloadProfile();
  const late = login({ login: new Promise((resolve) => (respond = resolve)) });
  await vi.waitFor(() => expect(requestedPaths()).toContain("login"));
  startSession();
  checkSessionOwner("bela");

  setResponses({ profile: profile("Anna") });
  respond({ s: "s" });
  await expect(late).resolves.toBeUndefined();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  expect([readPreference("loginUserName"), readPreference("playerObjectId")]).toEqual(["Anna", undefined]);
});

test.each([
  ["Silahkan masuk", true],
  ["Unauthenticated.", true],
  ["This PIN is wrong.", false],
])("a PIN that is refused with status 401 and %j ends the login: %s", async (...given) => {
  const [message, notice] = given;
  const step = await login({ login: withStatus(401, { message }) }, { isSecondStep: true });
  expect(useNavigationState.getState().sessionNotice).toBe(notice);
  expect(step).toEqual(notice ? undefined : { kind: "refused", message });
});

test.each([
  [200, true],
  [401, true],
  [419, true],
  [500, false],
  [undefined, false],
])("a logout with the response status %s succeeds: %s", async (status, done) => {
  startSession();
  setResponses(status ? { logout: sessionEnded(status) } : {});
  await expect(logout()).resolves.toBe(done);
  expect(isLoggedIn()).toBe(!done);
  expect(useNavigationState.getState().sessionNotice).toBe(false);
});

test('without "Remember Me", a reload keeps the login, and later starts log out until that succeeds', async () => {
  await login({ profile: profile("Anna") }, { remember: false });
  useLoginState.setState({ loggedIn: false });
  await restoreLogin();
  expect(isLoggedIn()).toBe(true);
  useLoginState.setState({ loggedIn: false });
  sessionStorage.clear();
  for (const [status, logoutRequests] of [
    [500, 1],
    [500, 1],
    [200, 1],
    [200, 0],
  ] as const) {
    office.clearRequests();
    setResponses({ logout: withStatus(status) });
    await restoreLogin();
    expect(requestedPaths().filter((path) => path === "logout")).toHaveLength(logoutRequests);
    expect([isLoggedIn(), readPreference("loginUserName")]).toEqual([false, undefined]);
  }
});

test("at the start, ends another player's session, but keeps that of the player who has just logged in", async () => {
  const view = (player_object_id: string) => common({ player_object_id });
  const start = async (player: string) => {
    useLoginState.setState({ loggedIn: false });
    useSiteState.setState({ common: readCommonViewData(view(player)) });
    await restoreLogin();
    return isLoggedIn();
  };
  await login({ profile: profile("Anna"), getCommonViewData: view("anna") });
  expect(await start("anna")).toBe(true);
  expect(await start("stranger")).toBe(false);
  expect(useNavigationState.getState().sessionNotice).toBe(true);
  await login({ profile: profile("Bela"), getCommonViewData: view("bela") });
  expect(await start("bela")).toBe(true);
});
