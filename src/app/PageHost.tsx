import { Activity, useCallback, useLayoutEffect, useRef } from "react";
import { focusByHeading } from "~/controls/focusByHeading";
import { firstPageShown } from "~/core/firstPage";
import { closeMenus } from "~/core/goToPageKey";
import type { OpenPage } from "~/core/navigationState";
import { useNavigationState } from "~/core/navigationState";
import { gamesPages, type Page } from "~/core/pages";
import { loadAtRest } from "./loadAtRest";
import { OpenPageKey } from "./openPageKey";
import styles from "./PageHost.module.css";
import { pageScreen } from "./pageTable";
import { Screen } from "./Screen";

/** So many pages of the way back stay as they were left, beside the first one; older ones are built anew. */
const kept = 4;

/** Of the home page, which takes long to build, one serves all visits. It stands first: what moves is laid out anew. */
const builtPages = (history: OpenPage[]): OpenPage[] => {
  const home = history.findLast(({ page }) => page === "Home");
  const others = history.filter(
    (open, place) => open.page !== "Home" && (place === 0 || place >= history.length - kept),
  );
  return home ? [home, ...others] : others;
};

void loadAtRest(...(["Deposit", "InboxMemo", ...gamesPages] as const).map(pageScreen));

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
        <PageBox page={open.page} visit={open.visit} positions={positions.current} />
      </OpenPageKey>
    </Activity>
  ));
}

/** Whoever goes on by keyboard or screen reader begins at the new page, once a message over it is answered. */
const beginAt = (page: HTMLElement) => {
  if (!document.querySelector("[role=alertdialog]")) focusByHeading(page);
};

type BoxProps = { page: Page; visit: number; positions: Map<number, number> };

/** A page scrolls by itself and is found again where it was left. */
function PageBox({ page, visit, positions }: BoxProps) {
  const box = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const element = box.current;
    if (!element) return;
    element.scrollTop = positions.get(visit) ?? 0;
    // Else once it is shown.
    if (pageScreen(page).loaded()) beginAt(element);
    const remember = () => {
      if (element.clientHeight > 0) positions.set(visit, element.scrollTop);
    };
    element.addEventListener("scroll", remember, { passive: true });
    element.addEventListener("scroll", closeQuickMenus, { passive: true });
    return () => {
      element.removeEventListener("scroll", remember);
      element.removeEventListener("scroll", closeQuickMenus);
    };
  }, [positions, page, visit]);

  const onShown = useCallback(() => {
    void firstPageShown();
    // Its code came late. Whoever has opened something else meanwhile stays there.
    const { activeElement } = document;
    if (box.current && !box.current.contains(activeElement) && !activeElement?.closest("[role=dialog]"))
      beginAt(box.current);
  }, []);

  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: keys have to be able to move it
    <main ref={box} className={styles.page} tabIndex={0}>
      <Screen screen={pageScreen(page)} onShown={onShown} />
    </main>
  );
}

const closeQuickMenus = () => {
  const { openMenu } = useNavigationState.getState();
  if (openMenu === "wallet" || openMenu === "contact") closeMenus();
};
