import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { useLoginState } from "~/core/session";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { CommissionPage } from "./CommissionPage";

const office = fakeBackOffice({ getBal: { data: "1.00" } });

test.each([
  ["guest", 401, "Unauthenticated.", "login"],
  ["guest", 401, undefined, "login"],
  ["guest", 200, "Silahkan masuk", "login"],
  ["guest", 401, "Not in your country", "Retry"],
  ["guest", 503, undefined, "Retry"],
  ["player", 401, undefined, "Retry"],
])(
  "commission page for a %s, response %i with message %j: shows the button %s",
  async (who, status, message, offered) => {
    useLoginState.setState({ loggedIn: who === "player" });
    office.responses.referral = withStatus(status, { message });
    show(<CommissionPage />);
    expect((await screen.findByRole("button")).textContent).toBe(offered);
  },
);
