import { promptLogin } from "~/controls/dialogs/dialogs";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { isLoggedIn } from "~/core/session";

/** Opens a page for the player's money. Guests log in first and are then redirected to the page. */
export const openFunds = async (page: "Deposit" | "Withdraw" | "History"): Promise<void> => {
  if (isLoggedIn()) return goToPageKey(page);
  useNavigationState.setState({ returnToPage: page });
  await promptLogin();
};
