import { Activity, type FocusEvent, useCallback, useLayoutEffect, useRef } from "react";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { focusByHeading, nameByHeading } from "~/controls/focusByHeading";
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

/** How many pages of the way back stay as they were left, beside the first one; older ones are built anew. */
const recentPageCount = 4;

/**
 * The pages that stay built. The home page takes long to build, so a single one serves all visits. It always stands
 * first: an element that changes its place is laid out anew.
 */
const builtPages = (history: OpenPage[]): OpenPage[] => {
  const home = history.findLast(({ page }) => page === "Home");
  const others = history.filter(
    (open, place) => open.page !== "Home" && (place === 0 || place >= history.length - recentPageCount),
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
  return builtPages(history).map((open) => (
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
 * Puts the focus on a new page, so that a keyboard or screen reader goes on there; if a dialog lies over the page, that
 * does so when it closes. A player who is in the page already, perhaps at a tab that he has chosen, stays there.
 */
const focusPage = (box: HTMLElement) => {
  const { activeElement } = document;
  if (activeElement !== box && box.contains(activeElement)) return;
  if (useDialogs.getState().dialogs.length > 0) return void nameByHeading(box);
  // The page got the focus by itself: at -1 it shows no ring.
  box.tabIndex = -1;
  focusByHeading(box);
};

/** Tab stops at the page itself only where nothing in it takes the focus: without it no key would scroll the page. */
const updateTabStop = ({ target, currentTarget: box, relatedTarget: next }: FocusEvent<HTMLElement>) => {
  if (target === box && next)
    box.tabIndex = box.querySelector("a, button, input, iframe, [tabindex]") ? -1 : 0;
};

type BoxProps = { open: OpenPage; positions: Map<number, number> };

/** A page scrolls by itself and is found again where it was left. */
function PageBox({ open: { page, key, visit }, positions }: BoxProps) {
  const box = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const element = box.current;
    if (!element) return;
    element.scrollTop = positions.get(visit) ?? 0;
    const remember = () => {
      if (element.clientHeight > 0) positions.set(visit, element.scrollTop);
    };
    element.addEventListener("scroll", remember, { passive: true });
    element.addEventListener("scroll", closeQuickMenus, { passive: true });
    return () => {
      element.removeEventListener("scroll", remember);
      element.removeEventListener("scroll", closeQuickMenus);
    };
  }, [positions, visit]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: one page may hold several, each with a key of its own
  useLayoutEffect(() => {
    blockSecondTap();
    // A page whose code is still on its way gets the focus in `onShown`.
    if (box.current && pageScreen(page).loaded()) focusPage(box.current);
  }, [page, key]);

  const onShown = useCallback(() => {
    void markFirstPageReady();
    const element = box.current;
    // The page's code came late. A player who has opened something else meanwhile stays there.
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
