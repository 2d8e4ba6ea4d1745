/*
 * Renders the site's game categories as a strip of buttons, each with an icon, a translated name
 * and an optional badge. A tap navigates by the category's `name`, while `slug` selects the icon
 * and serves as the React key.
 */
import { goToPageKey } from "~/core/goToPageKey";
import { useTemplate } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { CategoryBadge } from "./CategoryBadge";
import { CategoryIcon } from "./CategoryIcon";
import styles from "./GameCategoryTabs.module.css";
import { useSiteGameCategories } from "./gameCategories";

/**
 * Templates that aren't listed keep the plain strip.
 */
const templateStyles: Record<string, string | undefined> = {
  bramo: styles.roomy,
  quendo: styles.roomy,
  tarvel: styles.pictures,
};

export function GameCategoryTabs() {
  const categories = useSiteGameCategories();
  const template = useTemplate();
  // Avoids an empty navigation landmark. The hooks above have to stay before this return, so that
  // their order is the same in each render.
  if (categories.length === 0) return null;
  return (
    <nav className={`${styles.strip} ${templateStyles[template] ?? ""}`} aria-label={t("MenuGames")}>
      {categories.map(({ slug, name, badge }) => (
        <button key={slug} type="button" className={styles.tab} onClick={() => goToPageKey(name)}>
          <span className={`outlined-text ${styles.icon} ${slug === "3d-games" ? styles.accent : ""}`}>
            <CategoryIcon slug={slug} />
          </span>
          <span className={`outlined-text ${styles.label}`}>{t(name)}</span>
          {badge && (
            <span className={styles.badge}>
              <CategoryBadge badge={badge} />
            </span>
          )}
        </button>
      ))}
    </nav>
  );
}
