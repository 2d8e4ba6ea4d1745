import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { useSiteState } from "~/core/siteState";
import { useToast } from "../toast";
import { ContactLink } from "./ContactLink";

test.each([
  ["chat.example/demo", "https://chat.example/demo", 1],
  ["javascript:alert(1)", "#", 0],
])("the live chat URL %s becomes the link %s, which opens %i tabs", async (chatUrl, address, openedTabs) => {
  useSiteState.setState({ common: readCommonViewData({ website_settings: { chatUrl } }) });
  const open = vi.spyOn(window, "open").mockReturnValue({ location: {} } as Window);
  render(<ContactLink channel="LiveChatUrl">Chat</ContactLink>);
  const link = screen.getByRole("link");
  expect(link.getAttribute("href")).toBe(address);
  fireEvent.click(link);
  expect(open).toHaveBeenCalledTimes(openedTabs);
  if (!openedTabs)
    await vi.waitFor(() => expect(useToast.getState().toast?.text).toBe("This link can't be opened"));
  open.mockRestore();
});
