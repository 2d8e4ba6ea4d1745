import { useNavigationState } from "./navigationState";
import { forcedPage } from "./pageAfterLogin";
import { pageNumber } from "./pages";

const everythingClosed = {
  menuClosed: true,
  subMenuOpen: false,
  accountPanelOpen: false,
  walletMenuShown: false,
  contactMenuShown: false,
};

/**
 * The only way to a page. A pending demand of the site goes before whatever was asked for.
 * `afresh` builds the page anew even when it is the one that shows.
 */
export const goToPageKey = (wanted: string, { afresh = false } = {}) => {
  if (pageNumber(wanted) === undefined) return;
  const pageKey = forcedPage() ?? wanted;
  const number = pageNumber(pageKey) ?? 0;
  const { pageHistory, pageVisit } = useNavigationState.getState();
  const stays = pageHistory.at(-1) === number;
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  useNavigationState.setState({
    ...everythingClosed,
    gameListType: "main",
    pageKey,
    pageHistory: stays ? pageHistory : [...pageHistory, number],
    pageVisit: stays && !afresh ? pageVisit : pageVisit + 1,
    depositTabActive: false,
    withdrawTabActive: false,
    historyTabActive: false,
  });
};

/** A visitor who wants to log in, or a player who looks for his account. */
export const openAccountPanel = () =>
  useNavigationState.setState({ ...everythingClosed, accountPanelOpen: true });
