import { type NavigationState, useNavigationState } from "./navigationState";
import { requiredPage } from "./pageAfterLogin";
import { type PageKey, pageCategory, pageOf, popPage, pushPage } from "./pages";

const menusClosed = { openMenu: undefined, subMenu: undefined } satisfies Partial<NavigationState>;

export const closeMenus = () => useNavigationState.setState(menusClosed);

/**
 * Closes the keyboard by removing the focus from a text field. Buttons keep the focus, because a menu returns the focus
 * to its button when it closes.
 */
export const blurTextField = () => {
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused.matches("input, textarea")) focused.blur();
};

let visits = 0;

/**
 * Opens a page, or the page of a required step if one is pending.
 * `remount` resets the page if it is already the current page.
 */
export const goToPageKey = (requestedKey: PageKey, { remount = false } = {}) => {
  const pageKey = requiredPage() ?? requestedKey;
  const page = pageOf(pageKey);
  const { pageHistory } = useNavigationState.getState();
  const current = pageHistory.at(-1);
  const visit = current?.page === page && !remount ? current.visit : ++visits;
  blurTextField();
  useNavigationState.setState({
    ...menusClosed,
    gameListType: "main",
    category: pageCategory(page),
    pageKey,
    pageHistory: pushPage(pageHistory, { page, key: pageKey, visit }),
    returnToPage: undefined,
    promotionRowId: undefined,
  });
};

/** Goes back by one page. Returns `false` if there is no previous page or if a required step is pending. */
export const goToPreviousPage = (): boolean => {
  const previous = requiredPage() ? undefined : popPage(useNavigationState.getState().pageHistory);
  if (!previous) return false;
  blurTextField();
  useNavigationState.setState({
    ...menusClosed,
    ...previous,
    gameListType: "main",
    category: pageCategory(previous.pageHistory.at(-1)?.page),
  });
  return true;
};

/** Shows the login to guests and the account menu to players. */
export const openAccountPanel = () => useNavigationState.setState({ ...menusClosed, openMenu: "account" });
