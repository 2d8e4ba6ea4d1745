import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { useLoginState } from "~/core/session";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { CommissionPage } from "./CommissionPage";

const office = fakeBackOffice({ getBal: { data: "1.00" } });

test.each([
  ["visitor", 401, "Unauthenticated.", "login"],
  ["visitor", 401, undefined, "login"],
  ["visitor", 200, "Silahkan masuk", "login"],
  ["visitor", 401, "Not in your country", "Retry"],
  ["visitor", 503, undefined, "Retry"],
  ["player", 401, undefined, "Retry"],
])("a %s to whom the site says %i and %j is offered: %s", async (who, status, message, offered) => {
  useLoginState.setState({ loggedIn: who === "player" });
  office.answers.referral = withStatus(status, { message });
  show(<CommissionPage />);
  expect((await screen.findByRole("button")).textContent).toBe(offered);
});
