import { expect, test, vi } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { useDialogs } from "../dialogs/dialogs";
import { openWebLink } from "../dialogs/webFrame";
import { useToast } from "../toast";
import { followLink } from "./followLink";

const functions = { followLink, openWebLink: (link: string) => void openWebLink(link, "Own link") };

test.each([
  ["followLink", "https://races.example/welcome", ["https://races.example/welcome"], "Home"],
  ["followLink", "/promotion", [], "Promo"],
  ["followLink", "#", [], "Home"],
  ["followLink", " javascript:void(0)", [], "Home"],
  ["openWebLink", "/promotion", [], "Promo"],
  ["openWebLink", "#", [], "Home"],
  ["openWebLink", "files.example/client.apk?v=2", ["https://files.example/client.apk?v=2"], "Home"],
] as const)("%s(%j) opens the tabs %j and shows the page %s", async (name, link, opened, page) => {
  useNavigationState.setState({ pageKey: "Home" });
  const open = vi.spyOn(window, "open").mockReturnValue(window);
  open.mockClear();
  functions[name](link);
  await Promise.resolve();
  expect(open.mock.calls.map(([address]) => address)).toEqual(opened);
  expect(useNavigationState.getState().pageKey).toBe(page);
  expect(useToast.getState().toast).toBeUndefined();
  expect(useDialogs.getState().dialogs).toEqual([]);
});
