/*
 * Lists the site's promotions as cards in tabs and opens a popup with the details of one. The
 * whole list is loaded once, and `promotionsInTab` selects the cards for each tab on the client. A
 * popup opens either from a card's button or from a promotion ID left in the navigation state,
 * which `useOpenBannerPromotion` uses up when the list is ready.
 */
import { useEffect, useState } from "react";
import { openPopup } from "~/controls/dialogs/openPopup";
import { PromotionPopup } from "~/controls/dialogs/popups";
import { riseIn } from "~/controls/motion";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { EmptyMessage, QueryContent } from "~/controls/QueryContent";
import { Tabs, tabLabel } from "~/controls/Tabs";
import { useNavigationState } from "~/core/navigationState";
import type { Promotion } from "~/core/records/promotion";
import { t } from "~/core/texts/texts";
import styles from "./PromotionsPage.module.css";
import { type PromotionTab, promotionsInTab, promotionTabs, usePromotions } from "./promotions";

/**
 * The tabs appear in the key order of `promotionTabs`.
 */
const tabs = Object.keys(promotionTabs) as PromotionTab[];

const showPromotion = (promotion: Promotion) => openPopup(() => <PromotionPopup {...promotion} />);

/** If the player has tapped the banner of a promotion, opens this promotion once. */
const useOpenBannerPromotion = ({ data, isFetching }: ReturnType<typeof usePromotions>) => {
  useEffect(() => {
    // Read without subscribing, so the effect runs when the list or its fetch state changes, not
    // when the ID does.
    const { promotionRowId } = useNavigationState.getState();
    // Promotions may have no ID, so an undefined `promotionRowId` could match one of them. The
    // next condition therefore tests the ID itself and not only the match.
    const promotion = data?.find(({ id }) => id === promotionRowId);
    // Waits for the refetch, because a cached list may not contain the promotion yet.
    if (!promotionRowId || !data || (!promotion && isFetching)) return;
    // Cleared before the popup opens, so a later refetch doesn't open it again. An ID that is
    // still not found after the fetch is cleared as well, and nothing opens.
    useNavigationState.setState({ promotionRowId: undefined });
    if (promotion) showPromotion(promotion);
  }, [data, isFetching]);
};

/** The site's promotions, also for guests. */
export function PromotionsPage() {
  const promotions = usePromotions();
  // Kept outside `QueryContent`, so the choice doesn't depend on whether the list is currently
  // rendered.
  const [chosen, setChosen] = useState<PromotionTab>("All");
  useOpenBannerPromotion(promotions);
  return (
    <div className={styles.page}>
      <h1 className="visually-hidden">{t("Promos")}</h1>
      <QueryContent query={promotions}>
        {(all) => (
          <Tabs
            tabs={tabs.map((tab) => [tab, tabLabel(tab)])}
            chosen={chosen}
            onChoose={setChosen}
            label={t("Promos")}
            className={styles.tabs}
          >
            {(tab) => <Cards promotions={promotionsInTab(tab, all)} />}
          </Tabs>
        )}
      </QueryContent>
    </div>
  );
}

function Cards({ promotions }: { promotions: Promotion[] }) {
  // A tab can be empty although the site has promotions, so this is checked for each tab and not
  // for the query.
  if (promotions.length === 0) return <EmptyMessage>{t("noPromotions")}</EmptyMessage>;
  return (
    <ul className={styles.list}>
      {promotions.map((promotion, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: promotions may have no ID
        <li key={index} {...riseIn(index, styles.card)}>
          <NetworkPicture className={styles.picture} url={promotion.image} alt="" fit="cover" />
          <h2 className={`readable ${styles.name}`}>{promotion.name || t("Promotion")}</h2>
          <button
            type="button"
            className={`readable ${styles.more}`}
            aria-label={`${t("MoreInfo")}: ${promotion.name || t("Promotion")}`}
            onClick={() => showPromotion(promotion)}
          >
            {t("MoreInfo")}
          </button>
        </li>
      ))}
    </ul>
  );
}
