import { askLogin } from "~/controls/dialogs/dialogs";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { isLoggedIn } from "~/core/session";

/** To a page of the player's money. A visitor has to log in first and is then led there. */
export const openFunds = async (page: "Deposit" | "Withdraw" | "History"): Promise<void> => {
  if (isLoggedIn()) return goToPageKey(page);
  useNavigationState.setState({ returnToPage: page });
  await askLogin();
};
