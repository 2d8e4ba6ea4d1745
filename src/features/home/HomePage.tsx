import { Fragment, useEffect } from "react";
import { QueryContent } from "~/controls/QueryContent";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { useCatalogueRefresh } from "~/games/gameCatalogue";
import { greetOnce } from "./greetOnce";
import styles from "./HomePage.module.css";
import { homeLayouts } from "./homeLayouts";
import { loadSections, useHomeView } from "./homeView";
import { EventPicture } from "./top/EventPicture";
import { topSections } from "./topSections";

// The sections' code is on its way before the page asks for it.
loadSections().catch(() => {});

/** The first page of a site, in the layout of its template. */
export function HomePage() {
  const template = useTemplate();
  const layout = homeLayouts[template];
  useEffect(() => {
    if (!layout) console.error(`"merchant" in the site's record names no layout: "${template}".`);
  }, [layout, template]);
  const home = useHomeView();
  const greeting = home.data?.view;
  useCatalogueRefresh();
  useEffect(() => {
    if (greeting) greetOnce(greeting);
  }, [greeting]);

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
        {({ view, sectionsIn }) => <div className={styles.below}>{sectionsIn(layout.below, view)}</div>}
      </QueryContent>
    </div>
  );
}
