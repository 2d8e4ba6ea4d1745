import { type NavigationState, useNavigationState } from "./navigationState";
import { forcedPage } from "./pageAfterLogin";
import { type PageKey, pageCategory, pageOf, stepBack, stepForward } from "./pages";

const menusClosed = { openMenu: undefined, subMenu: undefined } satisfies Partial<NavigationState>;

export const closeMenus = () => useNavigationState.setState(menusClosed);

/** A text field loses focus and keyboard. A button keeps the focus: a menu that closes gives it back from there. */
export const blurTextField = () => {
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused.matches("input, textarea")) focused.blur();
};

let visits = 0;

/**
 * The only way to a page. A pending demand of the site goes before whatever was asked for.
 * `afresh` builds the page anew even when it is the one that shows.
 */
export const goToPageKey = (wanted: PageKey, { afresh = false } = {}) => {
  const pageKey = forcedPage() ?? wanted;
  const page = pageOf(pageKey);
  const { pageHistory } = useNavigationState.getState();
  const open = pageHistory.at(-1);
  const visit = open?.page === page && !afresh ? open.visit : ++visits;
  blurTextField();
  useNavigationState.setState({
    ...menusClosed,
    gameListType: "main",
    category: pageCategory(page),
    pageKey,
    pageHistory: stepForward(pageHistory, { page, key: pageKey, visit }),
    returnToPage: undefined,
    promotionRowId: undefined,
  });
};

/** To the page before, as it was left. False when there is none, or when the site demands this one. */
export const goToPageBefore = (): boolean => {
  const before = forcedPage() ? undefined : stepBack(useNavigationState.getState().pageHistory);
  if (!before) return false;
  blurTextField();
  useNavigationState.setState({
    ...menusClosed,
    ...before,
    gameListType: "main",
    category: pageCategory(before.pageHistory.at(-1)?.page),
  });
  return true;
};

/** A visitor who wants to log in, or a player who looks for his account. */
export const openAccountPanel = () => useNavigationState.setState({ ...menusClosed, openMenu: "account" });
