/*
 * Tests the Android path of `signInWithGoogle` with a mocked plug-in whose answer each test sets
 * through `result`. Since `isAndroidApp` is true, only the plug-in's availability is checked, and
 * `firebase/app` is never loaded.
 */
import { afterEach, expect, test, vi } from "vitest";
import { signInWithGoogle } from "./socialSignIn";

const result = vi.fn();

vi.mock("./device", () => ({ isAndroidApp: true }));
vi.mock("@capacitor/core", () => ({ Capacitor: { isPluginAvailable: () => true } }));
vi.mock("@capacitor-firebase/authentication", () => ({
  Persistence: {},
  FirebaseAuthentication: {
    signOut: async () => {},
    // Looks up `result` only when called, because `vi.mock` is moved above the declarations.
    signInWithGoogle: () => result(),
    getIdToken: async () => ({ token: "token" }),
  },
}));

const settings = { key: "", project: "", domain: "" };
afterEach(() => result.mockReset());

test("after a sign-in, `provider` contains the player's ID at Google, not their ID at the identity service", async () => {
  const providerData = [
    { providerId: "firebase", uid: "own" },
    { providerId: "google.com", uid: "10769150350006150715113" },
  ];
  result.mockResolvedValue({ user: { uid: "own", providerId: "firebase", providerData } });
  // The entry "firebase" is skipped although it comes first, so `provider` is taken from the
  // second one.
  expect(await signInWithGoogle(settings)).toEqual({
    uid: "own",
    idToken: "token",
    provider: { id: "google.com", uid: "10769150350006150715113" },
  });
});

test("the sign-in returns `undefined` if the player cancels, and rejects if Google blocks it", async () => {
  result.mockRejectedValueOnce(new Error("activity is cancelled by the user."));
  expect(await signInWithGoogle(settings)).toBeUndefined();
  // This message contains "cancel" as well. Only the words "too many" keep it from counting as a
  // cancellation.
  const blocked = new Error("Caller has been temporarily blocked due to too many canceled sign-in prompts.");
  result.mockRejectedValueOnce(blocked);
  await expect(signInWithGoogle(settings)).rejects.toBe(blocked);
});
