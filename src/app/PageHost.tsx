import { Activity, type FocusEvent, useCallback, useLayoutEffect, useRef } from "react";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { focusContent, labelByHeading } from "~/controls/focusContent";
import { blockSecondTap } from "~/controls/tapGuard";
import { markFirstPageReady } from "~/core/firstPage";
import { closeMenus } from "~/core/goToPageKey";
import type { OpenPage } from "~/core/navigationState";
import { useNavigationState } from "~/core/navigationState";
import { gamesPages } from "~/core/pages";
import { OpenPageKey } from "./openPageKey";
import styles from "./PageHost.module.css";
import { pageScreen } from "./pageTable";
import { preloadWhenIdle } from "./preloadWhenIdle";
import { Screen } from "./Screen";

/**
 * Number of recent pages that stay mounted, including the current one. The first page and the home page also stay
 * mounted.
 */
const recentPageCount = 4;

/**
 * The pages that stay mounted. All visits of the home page share one instance, because rendering it takes long. The
 * home page is always the first element, because moving an element in the document causes a new layout.
 */
const mountedPages = (history: OpenPage[]): OpenPage[] => {
  const home = history.findLast(({ page }) => page === "Home");
  const others = history.filter(
    (open, index) => open.page !== "Home" && (index === 0 || index >= history.length - recentPageCount),
  );
  return home ? [home, ...others] : others;
};

void preloadWhenIdle(
  ...(["Deposit", "InboxMemo", "userPromotion", "Promo", ...gamesPages] as const).map(pageScreen),
);

export function PageHost() {
  const history = useNavigationState((s) => s.pageHistory);
  const positions = useRef(new Map<number, number>());
  const shown = history.at(-1);
  return mountedPages(history).map((open) => (
    <Activity
      key={open.page === "Home" ? open.page : open.visit}
      mode={open === shown ? "visible" : "hidden"}
    >
      <OpenPageKey value={open.key}>
        <PageBox open={open} positions={positions.current} />
      </OpenPageKey>
    </Activity>
  ));
}

/**
 * Moves the focus to a new page, so that keyboards and screen readers continue there. While a dialog is open, the page
 * only gets its accessible name, because the dialog moves the focus when it closes. If the focus is already inside the
 * page, for example on a tab, it stays there.
 */
const focusPage = (box: HTMLElement) => {
  const { activeElement } = document;
  if (activeElement !== box && box.contains(activeElement)) return;
  if (useDialogs.getState().dialogs.length > 0) return void labelByHeading(box);
  // With a `tabIndex` of -1, the page has no focus ring. The player doesn't need one, because they didn't move the
  // focus themselves.
  box.tabIndex = -1;
  focusContent(box);
};

/** Makes the page itself a tab stop if nothing in it can be focused. Otherwise, it couldn't be scrolled by keyboard. */
const updateTabStop = ({ target, currentTarget: box, relatedTarget: next }: FocusEvent<HTMLElement>) => {
  if (target === box && next)
    box.tabIndex = box.querySelector("a, button, input, iframe, [tabindex]") ? -1 : 0;
};

type BoxProps = { open: OpenPage; positions: Map<number, number> };

/** Page with its own scroll position, which is restored when the player returns to the page. */
function PageBox({ open: { page, key, visit }, positions }: BoxProps) {
  const box = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const element = box.current;
    if (!element) return;
    element.scrollTop = positions.get(visit) ?? 0;
    const savePosition = () => {
      if (element.clientHeight > 0) positions.set(visit, element.scrollTop);
    };
    element.addEventListener("scroll", savePosition, { passive: true });
    element.addEventListener("scroll", closeQuickMenus, { passive: true });
    return () => {
      element.removeEventListener("scroll", savePosition);
      element.removeEventListener("scroll", closeQuickMenus);
    };
  }, [positions, visit]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a page may show different content for each of its keys
  useLayoutEffect(() => {
    blockSecondTap();
    // If the page's code is still loading, `onShown` moves the focus later.
    if (box.current && pageScreen(page).loaded()) focusPage(box.current);
  }, [page, key]);

  const onShown = useCallback(() => {
    void markFirstPageReady();
    const element = box.current;
    // Handles pages whose code has just loaded. If the player has opened a menu or dialog in the meantime, the focus
    // stays there.
    if (!element || element.hasAttribute("aria-labelledby")) return;
    if (!document.activeElement?.closest("[role=dialog]")) focusPage(element);
  }, []);

  return (
    <main ref={box} className={styles.page} tabIndex={-1} onBlur={updateTabStop}>
      <Screen screen={pageScreen(page)} onShown={onShown} />
    </main>
  );
}

const closeQuickMenus = () => {
  const { openMenu } = useNavigationState.getState();
  if (openMenu === "wallet" || openMenu === "contact") closeMenus();
};
