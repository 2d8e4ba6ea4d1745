/*
 * Builds the home page from a layout chosen by the site's template. The top sections are drawn
 * straight away, while those below wait for the home query, whose result brings both the view and
 * the function that renders them. The same view also sets off the welcome popup.
 */
import { Fragment, useEffect } from "react";
import { QueryContent } from "~/controls/QueryContent";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { useCatalogueRefresh } from "~/games/gameCatalogue";
import styles from "./HomePage.module.css";
import { homeLayouts } from "./homeLayouts";
import { loadSections, useHomeView } from "./homeView";
import { EventPicture } from "./top/EventPicture";
import { topSections } from "./topSections";
import { showWelcomePopup } from "./welcomePopup";

// Starts to load the code of the sections before the page needs it.
loadSections().catch(() => {});

/** The home page in the layout of the site's template. */
export function HomePage() {
  const template = useTemplate();
  const layout = homeLayouts[template];
  // In an effect, the message appears once for a template and not at each rendering.
  useEffect(() => {
    if (!layout) console.error(`"merchant" in the site's record names no layout: "${template}".`);
  }, [layout, template]);
  const home = useHomeView();
  const homeView = home.data?.view;
  useCatalogueRefresh();
  // Runs again when the view is a new object, so `showWelcomePopup` can be called more than once.
  useEffect(() => {
    if (homeView) showWelcomePopup(homeView);
  }, [homeView]);

  // This return has to stay below the hooks, since React needs the same hooks in the same order at
  // each rendering.
  if (!layout) return null;
  return (
    <div className={`${styles.page} ${layout.background === "noPicture" ? styles.plain : ""}`}>
      <h1 className="visually-hidden">{t("MenuHome")}</h1>
      <EventPicture />
      <div className={styles.top}>
        {layout.top.map((name) => (
          <Fragment key={name}>{topSections[name]()}</Fragment>
        ))}
      </div>
      <QueryContent query={home}>
        {({ view, renderSections }) => (
          <div className={styles.below}>{renderSections(layout.below, view)}</div>
        )}
      </QueryContent>
    </div>
  );
}
