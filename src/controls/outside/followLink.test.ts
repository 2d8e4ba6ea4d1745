/*
 * Runs `followLink` and `openWebLink` on the same kinds of link: a page of the client, another
 * site, a file or nothing. Both work on global stores, so each case checks the tab, the page, the
 * toast and the dialogs together.
 */
import { expect, test, vi } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { useDialogs } from "../dialogs/dialogs";
import { openWebLink } from "../dialogs/webFrame";
import { useToast } from "../toast";
import { followLink } from "./followLink";

const functions = { followLink, openWebLink: (link: string) => void openWebLink(link, "Own link") };

test.each([
  [
    "followLink",
    "https://races.example/welcome",
    "the URL in a new tab",
    ["https://races.example/welcome"],
    "Home",
  ],
  ["followLink", "/promotion", "the page Promo and no tab", [], "Promo"],
  ["followLink", "#", "nothing", [], "Home"],
  ["followLink", " javascript:void(0)", "nothing", [], "Home"],
  ["openWebLink", "/promotion", "the page Promo and no tab", [], "Promo"],
  ["openWebLink", "#", "nothing", [], "Home"],
  [
    "openWebLink",
    "files.example/client.apk?v=2",
    "the URL in a new tab",
    ["https://files.example/client.apk?v=2"],
    "Home",
  ],
] as const)("%s(%j) opens %s", async (name, link, _, opened, page) => {
  useNavigationState.setState({ pageKey: "Home" });
  // Returning a window makes the opening count as successful. The spy is cleared because it may
  // still hold the calls of earlier cases.
  const open = vi.spyOn(window, "open").mockReturnValue(window);
  open.mockClear();
  functions[name](link);
  // Lets promise callbacks that are already queued run before the checks.
  await Promise.resolve();
  expect(open.mock.calls.map(([url]) => url)).toEqual(opened);
  expect(useNavigationState.getState().pageKey).toBe(page);
  expect(useToast.getState().toast).toBeUndefined();
  expect(useDialogs.getState().dialogs).toEqual([]);
});
