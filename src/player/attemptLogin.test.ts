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

/** Sets the responses by path. Requests to other paths fail as if the device were offline. */
const setResponses = (byPath: Responses) => {
  const { ajaxCSRFToken } = office.responses;
  office.responses = { ajaxCSRFToken, getCommonViewData: commonResponse(), ...byPath };
};
const sessionEndedResponse = (status: number) => withStatus(status, { message: "Silahkan masuk" });

const commonResponse = (more = {}) => ({ website_settings: { agent_id: "DemoSite" }, ...more });
const profileResponse = (user_name: string) => ({ data: { User: { user_name, agent_id: "REF9" } } });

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

test("a login saves the player's name but not their password", async () => {
  writePreference("loginUserName", "somebody else");
  expect((await login({ profile: profileResponse("Anna") }))?.kind).toBe("loggedIn");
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

test.each<[string, string, Responses, LoginAttempt]>([
  ["no required step", "Withdraw", { profile: profileResponse("Anna") }, {}],
  [
    "a required new password",
    "ResetPasswordPath",
    { profile: profileResponse("Anna") },
    { passwordChange: true },
  ],
  [
    "an assigned user name",
    "ChangeUsernamePath",
    { profile: profileResponse("xdemosite1") },
    { passwordChange: true },
  ],
  ["an assigned user name and no profile", "ChangeUsernamePath", {}, { userName: "demosite1" }],
  [
    "missing contact details",
    "getPhoneNumber",
    {
      profile: profileResponse("demosite1"),
      getCommonViewData: commonResponse({ force_reset_email_phone: "mobile" }),
    },
    { passwordChange: true },
  ],
  [
    "site settings that lack the site's ID",
    "Withdraw",
    { profile: profileResponse("Anna"), getCommonViewData: { website_settings: {} } },
    {},
  ],
])("after a login on the page Withdraw with %s, the page %s opens", async (_, pageKey, byPath, attempt) => {
  useNavigationState.setState({ returnToPage: "Withdraw" });
  await login(byPath, attempt);
  expect(useNavigationState.getState().pageKey).toBe(pageKey);
});

test("a login completes after ten seconds without a profile, and uses the profile when it arrives", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const respondToSecondRequest = (path: string, result: unknown) => () =>
    office.requests(path).length > 1 ? result : new Promise(() => {});
  const attempt = login({
    profile: respondToSecondRequest("profile", profileResponse("Anna")),
    getCommonViewData: respondToSecondRequest(
      "getCommonViewData",
      commonResponse({ force_reset_email_phone: "mobile" }),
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
])("the outcome of a registration is unknown if the response is %s", async (_, submitregister) => {
  setResponses({ submitregister });
  const unknownMessage = "registrationOutcomeUnknown";
  expect(await attemptLogin(() => requestMultipart("submitregister", {}), { unknownMessage })).toEqual({
    kind: "refused",
    message: unknownMessage,
  });
});

test("a login shows a notice instead of an error if the site no longer exists", async () => {
  expect(await login({ login: withStatus(410, { exception: "Gone", message: "We moved" }) })).toBeUndefined();
  expect(useNavigationState.getState().goneNotice).toMatchObject({ message: "We moved" });
  useNavigationState.setState({ goneNotice: undefined });
});

test("until the PIN is entered, the player isn't logged in; afterwards, they still have to change the password", async () => {
  const step = await login({ login: pin });
  expect(step).toEqual({ kind: "pin", mode: "validate-pin", passwordChange: true });
  expect([isLoggedIn(), cachedProfile(), readPreference("isLoggedIn")]).toEqual([
    false,
    undefined,
    undefined,
  ]);
  await login({ profile: profileResponse("Anna") }, { passwordChange: step?.passwordChange });
  expect(readFlag("passwordChange")).toBe(true);
});

test("a second login waits for the first, and isn't sent if the first has succeeded", async () => {
  const first = login({ profile: profileResponse("Anna") });
  const second = login({ profile: profileResponse("Anna") });
  expect([(await first)?.kind, await second]).toEqual(["loggedIn", undefined]);
  expect(requestedPaths().filter((path) => path === "login")).toHaveLength(1);
});

test("the client reloads if a late response has logged in another player", async () => {
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  let respond = (_: unknown) => {};
  setResponses({ profile: profileResponse("Bela") });
  await reloadProfile();
  const late = login({ login: new Promise((resolve) => (respond = resolve)) });
  await vi.waitFor(() => expect(requestedPaths()).toContain("login"));
  startSession();
  checkSessionOwner("bela");

  setResponses({ profile: profileResponse("Anna") });
  respond({ s: "s" });
  await expect(late).resolves.toBeUndefined();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  expect([readPreference("loginUserName"), readPreference("playerObjectId")]).toEqual(["Anna", undefined]);
});

test.each([
  ["Silahkan masuk", "has to log in again", true],
  ["Unauthenticated.", "has to log in again", true],
  ["This PIN is wrong.", "can try again", false],
])("after a PIN is refused with status 401 and %j, the player %s", async (message, _, notice) => {
  const step = await login({ login: withStatus(401, { message }) }, { isSecondStep: true });
  expect(useNavigationState.getState().sessionNotice).toBe(notice);
  expect(step).toEqual(notice ? undefined : { kind: "refused", message });
});

test.each([
  ["the response status 200 succeeds", 200, true],
  ["the response status 401 succeeds", 401, true],
  ["the response status 419 succeeds", 419, true],
  ["the response status 500 fails", 500, false],
  ["no response fails", undefined, false],
])("a logout with %s", async (_, status, done) => {
  startSession();
  setResponses(status ? { logout: sessionEndedResponse(status) } : {});
  await expect(logout()).resolves.toBe(done);
  expect(isLoggedIn()).toBe(!done);
  expect(useNavigationState.getState().sessionNotice).toBe(false);
});

test('without "Remember Me", a player stays logged in after a reload, but opening the client again sends a logout until one succeeds', async () => {
  await login({ profile: profileResponse("Anna") }, { remember: false });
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

test("at startup, the client restores the session of the player who logged in last, but ends the session if it belongs to another player", async () => {
  const view = (player_object_id: string) => commonResponse({ player_object_id });
  const isLoggedInAfterStart = async (player: string) => {
    useLoginState.setState({ loggedIn: false });
    useSiteState.setState({ common: readCommonViewData(view(player)) });
    await restoreLogin();
    return isLoggedIn();
  };
  await login({ profile: profileResponse("Anna"), getCommonViewData: view("anna") });
  expect(await isLoggedInAfterStart("anna")).toBe(true);
  expect(await isLoggedInAfterStart("stranger")).toBe(false);
  expect(useNavigationState.getState().sessionNotice).toBe(true);
  await login({ profile: profileResponse("Bela"), getCommonViewData: view("bela") });
  expect(await isLoggedInAfterStart("bela")).toBe(true);
});
