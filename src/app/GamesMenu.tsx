/*
 * Turns the site's game categories into submenu entries, each of which opens its page by passing
 * the category's `name` to `goToPageKey`, while the highlight follows the page key in the
 * navigation state.
 */
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { pageCategory, pageOf } from "~/core/pages";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { CategoryBadge } from "~/games/CategoryBadge";
import { CategoryIcon } from "~/games/CategoryIcon";
import { useSiteGameCategories } from "~/games/gameCategories";
import funds from "./FundsMenu.module.css";
import styles from "./GamesMenu.module.css";
import { MenuEntry } from "./MenuEntry";

export function GamesMenu() {
  const categories = useSiteGameCategories();
  // Derives the category inside the selector, so this subscription causes a new render only when
  // the category changes, not for every new page key.
  const open = useNavigationState((s) => pageCategory(pageOf(s.pageKey)));
  const large = useTemplate() === "tarvel";
  return categories.map(({ slug, name, badge }, position) => (
    <MenuEntry
      key={slug}
      sub
      position={position}
      label={t(slug === "fish-hunter" ? "fishing" : name)}
      icon={
        <span
          className={`readable ${funds.circle} ${styles.circle} ${large ? styles.large : ""} ${slug === "3d-games" ? styles.accent : ""}`}
        >
          <CategoryIcon slug={slug} />
        </span>
      }
      badge={badge && <CategoryBadge badge={badge} />}
      selected={slug === open}
      onClick={() => goToPageKey(name)}
    />
  ));
}
