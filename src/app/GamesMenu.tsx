import { CategoryBadge } from "~/controls/games/CategoryBadge";
import { CategoryIcon } from "~/controls/games/CategoryIcon";
import { sliding } from "~/controls/motion";
import { useSiteGameCategories } from "~/core/gameCategories";
import { goToPageKey } from "~/core/goToPageKey";
import { useSiteState } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import entries from "./FundsMenu.module.css";
import styles from "./GamesMenu.module.css";

export function GamesMenu() {
  const categories = useSiteGameCategories();
  const large = useSiteState((s) => s.config?.siteTemplateName === "tarvel");
  return categories.map(({ slug, name, badge }, position) => {
    const motion = sliding(position);
    return (
      <button key={slug} type="button" className={entries.entry} onClick={() => goToPageKey(name)}>
        <span className={`${entries.content} ${motion.className}`} style={motion.style}>
          <span
            className={`readable ${entries.circle} ${styles.circle} ${large ? styles.large : ""} ${slug === "3d-games" ? styles.accent : ""}`}
          >
            <CategoryIcon slug={slug} />
          </span>
          <span className={`readable ${entries.label}`}>{t(slug === "fish-hunter" ? "fishing" : name)}</span>
        </span>
        {badge && (
          <span className={styles.badge}>
            <CategoryBadge badge={badge} />
          </span>
        )}
      </button>
    );
  });
}
