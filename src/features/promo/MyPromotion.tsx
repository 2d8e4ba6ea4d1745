import { useQuery } from "@tanstack/react-query";
import { Loaded } from "~/controls/Loaded";
import { ask } from "~/core/api/ask";
import { type MyPromotion as Running, readMyPromotion } from "~/core/records/promotion";
import { localised, t } from "~/core/texts/texts";
import { Figure, Figures } from "./Figures";
import styles from "./MyPromotion.module.css";

/** How far the player has come with the promotion of his last deposit. */
export function MyPromotion() {
  const promotion = useQuery({
    queryKey: ["promo/my-promo"],
    queryFn: () => ask("promo/my-promo", readMyPromotion),
  });
  return (
    <Loaded query={promotion} empty={t("noRunningPromotion")} isEmpty={(found) => !found}>
      {(found) => found && <Progress promotion={found} />}
    </Loaded>
  );
}

function Progress({ promotion }: { promotion: Running }) {
  const { kind, turnover, winning, status } = promotion;
  return (
    <Figures>
      <Figure name={t("PromotionProfile")} below>
        {promotion.title}
      </Figure>
      <Figure name={t("PromotionTypeProfile")}>{kind && localised(kind)}</Figure>
      <Figure name={t("BonusDepositProfile")}>{promotion.bonus}</Figure>
      <Figure name={t("currentTurnOver")}>{promotion.reachedTurnover}</Figure>
      <Figure name={t("conditionPromotionEnds")} below>
        {turnover && `${t("turnoverReached")} ${turnover}`}
      </Figure>
      {winning && (
        <>
          <Figure name={t("total_win_lose")}>{winning.total}</Figure>
          <Figure name={t("win_lose_target")}>{winning.target}</Figure>
        </>
      )}
      <Figure name={t("promotionEndDate")}>{promotion.endsAt}</Figure>
      {status && (
        <Figure name={t("status")}>
          <span className={`readable ${status === "Approved" ? styles.approved : styles.other}`}>
            {localised(status)}
          </span>
        </Figure>
      )}
    </Figures>
  );
}
