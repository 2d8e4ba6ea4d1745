import { expect, test, vi } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { useToast } from "../toast";
import { followLink } from "./followLink";

test.each([
  ["https://races.example/welcome", ["https://races.example/welcome"], "Home"],
  ["/promotion", [], "Promo"],
  ["#", [], "Home"],
  [" javascript:void(0)", [], "Home"],
])("a greeting's link %j opens %j over the page %s", async (link, opened, page) => {
  useNavigationState.setState({ pageKey: "Home" });
  const open = vi.spyOn(window, "open").mockReturnValue(window);
  open.mockClear();
  followLink(link);
  await Promise.resolve();
  expect(open.mock.calls.map(([address]) => address)).toEqual(opened);
  expect(useNavigationState.getState().pageKey).toBe(page);
  expect(useToast.getState().toast).toBeUndefined();
});
