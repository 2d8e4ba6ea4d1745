/*
 * Renders the live chat link from the site's settings and clicks it. An address that can be opened
 * must lead to one new tab, any other to a toast and no tab.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { useSiteState } from "~/core/siteState";
import { useToast } from "../toast";
import { ContactLink } from "./ContactLink";

test.each([
  ["chat.example/demo", "https://chat.example/demo", "opens a new tab", 1],
  ["javascript:alert(1)", "#", "shows an error message", 0],
])("the live chat URL %j becomes the link %j, which %s", async (chatUrl, url, _, openedTabs) => {
  // Set before rendering, because the link works out its `href` while it renders.
  useSiteState.setState({ common: readCommonViewData({ website_settings: { chatUrl } }) });
  const open = vi.spyOn(window, "open").mockReturnValue({ location: {} } as Window);
  render(<ContactLink channel="LiveChatUrl">Chat</ContactLink>);
  const link = screen.getByRole("link");
  expect(link.getAttribute("href")).toBe(url);
  fireEvent.click(link);
  expect(open).toHaveBeenCalledTimes(openedTabs);
  if (!openedTabs)
    await vi.waitFor(() => expect(useToast.getState().toast?.text).toBe("This link can't be opened"));
  // Otherwise the tab opened in the first row would still be counted in the second, which expects
  // none.
  open.mockRestore();
});
