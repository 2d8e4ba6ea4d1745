/*
 * Shows a simple home page with the site's title, the balance of a logged-in player, the
 * announcement and one button per game category. The catalogue decides which categories appear and
 * in what order, and `gameCategoryList` supplies their names. A click turns the category's `slug`
 * into a page key and navigates there.
 */
import { MdRefresh } from "react-icons/md";
import { Button } from "~/controls/Button";
import { Loaded } from "~/controls/Loaded";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { refreshWalletBalance, useBalance } from "~/core/balance";
import { useGameCatalogue } from "~/core/gameCatalogue";
import { categoryPageKey, gameCategoryList } from "~/core/gameCategories";
import { gameImageAddress } from "~/core/gamePictures";
import { goToPageKey } from "~/core/goToPageKey";
import { formatMoney } from "~/core/money";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { siteTitle, t } from "~/core/texts/texts";
import styles from "./StandInHome.module.css";

/** Until the home page is there: whose site this is and what it offers. */
export function StandInHome() {
  const announcement = useSiteState((s) => s.common?.announcement);
  const loggedIn = useLoginState((s) => s.loggedIn);
  const catalogue = useGameCatalogue();
  // Called even if nobody is logged in, because hooks must run in the same order in every render.
  // Only the display depends on `loggedIn`.
  const balance = useBalance();
  return (
    <div className={styles.page}>
      <h1 className={styles.title}>{siteTitle()}</h1>
      {loggedIn && (
        <Loaded query={balance}>
          {(amount) => (
            <p className={styles.balance}>
              {formatMoney(amount)}
              <Button busy={balance.isFetching} aria-label={t("Retry")} onClick={refreshWalletBalance}>
                <MdRefresh aria-hidden="true" />
              </Button>
            </p>
          )}
        </Loaded>
      )}
      {announcement && <p className={styles.announcement}>{announcement}</p>}
      <ul className={styles.categories}>
        {catalogue.flatMap(({ slug, games }) => {
          // The catalogue has only the `slug`, so the text key for the label is looked up in the
          // list.
          const name = gameCategoryList.find((entry) => entry.slug === slug)?.name;
          // The first game that has an image address represents the category. If none has one,
          // `address` is falsy and the button still shows its name.
          const game = games.find(gameImageAddress);
          // With `flatMap`, an empty array adds no item, so a category without a known name is
          // left out: three categories with one unknown `slug` give two buttons.
          if (!name) return [];
          return (
            <li key={slug}>
              <button
                type="button"
                className={styles.category}
                onClick={() => goToPageKey(categoryPageKey(slug))}
              >
                <NetworkPicture
                  className={styles.picture}
                  address={game && gameImageAddress(game)}
                  alt=""
                  fit="cover"
                />
                {t(name)}
              </button>
            </li>
          );
        })}
      </ul>
    </div>
  );
}
