/*
 * Tests the page against a fake back office: first the condition for opening the bonus tab, then
 * the refetch of the promotion. The dialog for adding an account is mocked, so the test decides
 * how it ends.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { useLoginState } from "~/core/session";
import { openAddAccount } from "~/money/AddAccountDialog";
import { refreshMoney } from "~/money/refreshMoney";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { MyPromotionPage } from "./MyPromotionPage";

vi.mock("~/money/AddAccountDialog", () => ({ openAddAccount: vi.fn() }));

/**
 * Describes a player who still has to add an account and has neither a promotion nor a bonus.
 */
const office = fakeBackOffice({
  "promo/my-promo": { data: {} },
  "account/deposit": { data: { redirectUrl: "/register", is_show_register_bank: true } },
  "register-acc": { data: {} },
  ajaxmyBonus: { data: { myBonus: {} } },
});

test("a player without a bank account or e-wallet has to add one before the bonus tab opens", async () => {
  useLoginState.setState({ loggedIn: true });
  show(<MyPromotionPage />);
  // The tap has to come after this request, because `useBonusAccess` lets the player through as
  // long as `offered` has no data.
  await waitFor(() => expect(office.requests("register-acc")).toHaveLength(1));
  await screen.findByText("noRunningPromotion");
  const bonus = screen.getByRole("tab", { name: "Bonus" });
  const tapBonus = () => fireEvent.click(bonus);

  // The dialog ends without an account, so the tab must stay closed.
  vi.mocked(openAddAccount).mockResolvedValueOnce(false);
  tapBonus();
  await waitFor(() => expect(openAddAccount).toHaveBeenCalledTimes(1));
  expect(screen.queryByText("Catatan Bonus")).toBeNull();
  // The closing dialog returns the focus to the tab, which must not open the dialog again.
  fireEvent.focus(bonus);
  expect(openAddAccount).toHaveBeenCalledTimes(1);

  // Now an account has been added, so the same tap opens the bonus.
  vi.mocked(openAddAccount).mockResolvedValueOnce(true);
  tapBonus();
  expect(await screen.findByText("Catatan Bonus")).toBeTruthy();
});

test("refetching the player's balances also refetches the current promotion", async () => {
  show(<MyPromotionPage />);
  await screen.findByText("noRunningPromotion");
  // Changed after the first load, so "Weekend" can appear only through a new request.
  office.responses["promo/my-promo"] = { data: { promo_event_info: { event_title: "Weekend" } } };
  void refreshMoney();
  expect(await screen.findByText("Weekend")).toBeTruthy();
});
