import { expect, test, vi } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { useDialogs } from "../dialogs/dialogs";
import { openWebLink } from "../dialogs/webFrame";
import { useToast } from "../toast";
import { followLink } from "./followLink";

const openInMenu = (link: string) => void openWebLink(link, "Own link");

test.each([
  [followLink, "https://races.example/welcome", ["https://races.example/welcome"], "Home"],
  [followLink, "/promotion", [], "Promo"],
  [followLink, "#", [], "Home"],
  [followLink, " javascript:void(0)", [], "Home"],
  [openInMenu, "/promotion", [], "Promo"],
  [openInMenu, "#", [], "Home"],
  [openInMenu, "files.example/client.apk?v=2", ["https://files.example/client.apk?v=2"], "Home"],
])("%s: the link %j opens %j over the page %s", async (follow, link, opened, page) => {
  useNavigationState.setState({ pageKey: "Home" });
  const open = vi.spyOn(window, "open").mockReturnValue(window);
  open.mockClear();
  follow(link);
  await Promise.resolve();
  expect(open.mock.calls.map(([address]) => address)).toEqual(opened);
  expect(useNavigationState.getState().pageKey).toBe(page);
  expect(useToast.getState().toast).toBeUndefined();
  expect(useDialogs.getState().dialogs).toEqual([]);
});
