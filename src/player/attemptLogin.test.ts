import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { requestMultipart } from "~/core/api/client";
import { useNavigationState } from "~/core/navigationState";
import { forcedPage } from "~/core/pageAfterLogin";
import { knownProfile, reloadProfile } from "~/core/profile";
import { readCommonViewData } from "~/core/records/commonViewData";
import { checkSessionOwner, clearPlayer, isLoggedIn, startSession, useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { readFlag, readPreference, writePreference } from "~/platform/preferences";
import { fakeBackOffice, webPage, withStatus } from "~/testing/fakeBackOffice";
import { attemptLogin, type LoginAttempt } from "./attemptLogin";
import { logout } from "./logout";
import { restoreLogin } from "./rememberedLogin";

type Answers = Record<string, unknown>;
const office = fakeBackOffice();
const { asked } = office;

/** What isn't named fails as without a network. */
const answers = (byPath: Answers) => {
  const { ajaxCSRFToken } = office.answers;
  office.answers = { ajaxCSRFToken, getCommonViewData: common(), ...byPath };
};
const loginOver = (status: number) => withStatus(status, { message: "Silahkan masuk" });

const common = (more = {}) => ({ website_settings: { agent_id: "DemoSite" }, ...more });
const profile = (user_name: string) => ({ data: { User: { user_name, agent_id: "REF9" } } });

const login = (byPath: Answers, arrival: LoginAttempt = {}) => {
  answers({ login: { s: "s" }, ...byPath });
  return attemptLogin(() => requestMultipart("login", { user_name: "typed", password: "secret12" }), {
    userName: "typed",
    ...arrival,
  });
};

beforeEach(() => {
  answers({});
  useSiteState.setState({ common: undefined });
  clearPlayer();
  useNavigationState.setState({ sessionNotice: false });
  localStorage.clear();
  sessionStorage.clear();
  office.forget();
});

test("a player who is let in is known, and nothing of his password is kept", async () => {
  writePreference("loginUserName", "somebody else");
  expect((await login({ profile: profile("Anna") }))?.kind).toBe("in");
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

test.each<[string, Answers, LoginAttempt, string]>([
  ["the page he was on the way to", { profile: profile("Anna") }, {}, "Withdraw"],
  ["a new password first", { profile: profile("Anna") }, { passwordChange: true }, "ResetPasswordPath"],
  [
    "a name of the site's",
    { profile: profile("xdemosite1") },
    { passwordChange: true },
    "ChangeUsernamePath",
  ],
  ["the typed name while the profile fails", {}, { userName: "demosite1" }, "ChangeUsernamePath"],
  [
    "missing details before all",
    { profile: profile("demosite1"), getCommonViewData: common({ force_reset_email_phone: "mobile" }) },
    { passwordChange: true },
    "getPhoneNumber",
  ],
  [
    "an empty id of the site",
    { profile: profile("Anna"), getCommonViewData: { website_settings: {} } },
    {},
    "Withdraw",
  ],
])("leads to %s", async (_, byPath, arrival, pageKey) => {
  useNavigationState.setState({ returnToPage: "Withdraw" });
  await login(byPath, arrival);
  expect(useNavigationState.getState().pageKey).toBe(pageKey);
});

test("without an answer about him a player is in after ten seconds; what it demands of him comes later", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const second = (path: string, answer: unknown) => () =>
    office.requests(path).length > 1 ? answer : new Promise(() => {});
  const entering = login({
    profile: second("profile", profile("Anna")),
    getCommonViewData: second("getCommonViewData", common({ force_reset_email_phone: "mobile" })),
  });
  await vi.advanceTimersByTimeAsync(10_000);
  expect((await entering)?.kind).toBe("in");
  expect(useNavigationState.getState().pageKey).toBe("Home");
  await vi.advanceTimersByTimeAsync(10);
  expect([readPreference("loginUserName"), forcedPage()]).toEqual(["Anna", "getPhoneNumber"]);
});

test.each([
  ["a crash", withStatus(500, { exception: "QueryException", message: "Deadlock found" })],
  ["a web page", webPage()],
])("after %s nobody says that a registration failed", async (_, submitregister) => {
  answers({ submitregister });
  const unknown = "registrationOutcomeUnknown";
  expect(await attemptLogin(() => requestMultipart("submitregister", {}), { unknown })).toEqual({
    kind: "refused",
    message: unknown,
  });
});

test("of a site that has gone its notice tells, and no form", async () => {
  expect(await login({ login: withStatus(410, { exception: "Gone", message: "We moved" }) })).toBeUndefined();
  expect(useNavigationState.getState().goneNotice).toMatchObject({ message: "We moved" });
  useNavigationState.setState({ goneNotice: undefined });
});

test("before PIN or code nobody is in, and what the site demanded isn't forgotten", async () => {
  const step = await login({ login: pin });
  expect(step).toEqual({ kind: "pin", mode: "validate-pin", passwordChange: true });
  expect([isLoggedIn(), knownProfile(), readPreference("isLoggedIn")]).toEqual([false, undefined, undefined]);
  await login({ profile: profile("Anna") }, { passwordChange: step?.passwordChange });
  expect(readFlag("passwordChange")).toBe(true);
});

test("a second login waits for the first, and isn't sent once that one has let somebody in", async () => {
  const first = login({ profile: profile("Anna") });
  const second = login({ profile: profile("Anna") });
  expect([(await first)?.kind, await second]).toEqual(["in", undefined]);
  expect(asked().filter((path) => path === "login")).toHaveLength(1);
});

test("a login that is answered after somebody else got in leaves no wrong player on the screen", async () => {
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  let answer = (_: unknown) => {};
  answers({ profile: profile("Bela") });
  await reloadProfile();
  const late = login({ login: new Promise((resolve) => (answer = resolve)) });
  await vi.waitFor(() => expect(asked()).toContain("login"));
  startSession();
  checkSessionOwner("bela");

  answers({ profile: profile("Anna") });
  answer({ s: "s" });
  await expect(late).resolves.toBeUndefined();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  expect([readPreference("loginUserName"), readPreference("playerObjectId")]).toEqual(["Anna", undefined]);
});

test.each([
  ["Silahkan masuk", true],
  ["Unauthenticated.", true],
  ["This PIN is wrong.", false],
])(
  "a PIN that is answered %j leads back to the beginning only at the end of the session",
  async (...given) => {
    const [message, notice] = given;
    const step = await login({ login: withStatus(401, { message }) }, { halfway: true });
    expect(useNavigationState.getState().sessionNotice).toBe(notice);
    expect(step).toEqual(notice ? undefined : { kind: "refused", message });
  },
);

test.each([
  [200, true],
  [401, true],
  [419, true],
  [500, false],
  [undefined, false],
])("a logout answered with %s goes through: %s", async (status, done) => {
  startSession();
  answers(status ? { logout: loginOver(status) } : {});
  await expect(logout()).resolves.toBe(done);
  expect(isLoggedIn()).toBe(!done);
  expect(useNavigationState.getState().sessionNotice).toBe(false);
});

test("without Remember Me a reload keeps the login; the next starts end it until the site agrees", async () => {
  await login({ profile: profile("Anna") }, { remember: false });
  useLoginState.setState({ loggedIn: false });
  await restoreLogin();
  expect(isLoggedIn()).toBe(true);
  useLoginState.setState({ loggedIn: false });
  sessionStorage.clear();
  for (const [status, asks] of [
    [500, 1],
    [500, 1],
    [200, 1],
    [200, 0],
  ] as const) {
    office.forget();
    answers({ logout: withStatus(status) });
    await restoreLogin();
    expect(asked().filter((path) => path === "logout")).toHaveLength(asks);
    expect([isLoggedIn(), readPreference("loginUserName")]).toEqual([false, undefined]);
  }
});

test("a start in another player's session ends it; who logs in next isn't taken for the last one", async () => {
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
