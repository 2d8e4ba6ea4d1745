import { useEffect } from "react";
import { Loaded } from "~/controls/Loaded";
import { useCatalogueRefresh } from "~/core/gameCatalogue";
import { useTemplate } from "~/core/siteState";
import { EventPicture } from "./EventPicture";
import { greetOnce } from "./greetOnce";
import styles from "./HomePage.module.css";
import { homeLayouts } from "./homeLayouts";
import { sectionsIn } from "./homeSections";
import { readHomeView, useHomeView } from "./homeView";

const nothingYet = readHomeView({});

/** The first page of a site, in the layout of its template. */
export function HomePage() {
  const layout = homeLayouts[useTemplate()];
  const view = useHomeView();
  useCatalogueRefresh();
  useEffect(() => {
    if (view.data) greetOnce(view.data);
  }, [view.data]);

  if (!layout) return null;
  return (
    <div className={`${styles.page} ${layout.background === "noPicture" ? styles.plain : ""}`}>
      <EventPicture />
      <div className={styles.top}>{sectionsIn(layout.top, nothingYet)}</div>
      <Loaded query={view}>
        {(data) => <div className={styles.below}>{sectionsIn(layout.below, data)}</div>}
      </Loaded>
    </div>
  );
}
