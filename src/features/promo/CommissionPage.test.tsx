import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { useLoginState } from "~/core/session";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { CommissionPage } from "./CommissionPage";

const office = fakeBackOffice({ getBal: { data: "1.00" } });

test.each([
  ["guest", 401, { message: "Unauthenticated." }, "login"],
  ["guest", 401, {}, "login"],
  ["guest", 200, { message: "Silahkan masuk" }, "login"],
  ["guest", 401, { message: "Not in your country" }, "Retry"],
  ["guest", 503, {}, "Retry"],
  ["player", 401, {}, "Retry"],
])(
  "commission page for a %s, response with status %i and body %j: shows the button %j",
  async (who, status, body, offered) => {
    useLoginState.setState({ loggedIn: who === "player" });
    office.responses.referral = withStatus(status, body);
    show(<CommissionPage />);
    expect((await screen.findByRole("button")).textContent).toBe(offered);
  },
);
