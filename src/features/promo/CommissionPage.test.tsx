import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { useLoginState } from "~/core/session";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { CommissionPage } from "./CommissionPage";

const office = fakeBackOffice({ getBal: { data: "1.00" } });

test.each([
  ["guest", 'status 401 and the message "Unauthenticated."', "login", 401, { message: "Unauthenticated." }],
  ["guest", "status 401", "login", 401, {}],
  ["guest", 'the message "Silahkan masuk"', "login", 200, { message: "Silahkan masuk" }],
  [
    "guest",
    'status 401 and the message "Not in your country"',
    "Retry",
    401,
    { message: "Not in your country" },
  ],
  ["guest", "status 503", "Retry", 503, {}],
  ["player", "status 401", "Retry", 401, {}],
])(
  "commission page for a %s, response with %s: shows the button %j",
  async (who, _, offered, status, body) => {
    useLoginState.setState({ loggedIn: who === "player" });
    office.responses.referral = withStatus(status, body);
    show(<CommissionPage />);
    expect((await screen.findByRole("button")).textContent).toBe(offered);
  },
);
