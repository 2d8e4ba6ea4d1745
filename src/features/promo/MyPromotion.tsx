/*
 * Loads the player's current promotion and lists its details and progress. `MyPromotion` runs the
 * query and shows a message if there is no promotion, and `Progress` turns the record into rows.
 * Most rows stay visible without a value, because `DetailRow` then shows "-", but the win or loss
 * rows and the status are left out.
 */
import { useQuery } from "@tanstack/react-query";
import { QueryContent } from "~/controls/QueryContent";
import { fetchData } from "~/core/api/fetchData";
import { type MyPromotion as PromotionData, readMyPromotion } from "~/core/records/promotion";
import { localised, t } from "~/core/texts/texts";
import { DetailList, DetailRow } from "./DetailList";
import styles from "./MyPromotion.module.css";

/** Progress of the promotion that belongs to the player's last deposit. */
export function MyPromotion() {
  // A falsy result counts as empty. The render function checks `found` again, so that the type is
  // narrowed for `Progress`.
  const promotion = useQuery({
    queryKey: ["promo/my-promo"],
    queryFn: () => fetchData("promo/my-promo", readMyPromotion),
  });
  return (
    <QueryContent query={promotion} empty={t("noRunningPromotion")} isEmpty={(found) => !found}>
      {(found) => found && <Progress promotion={found} />}
    </QueryContent>
  );
}

function Progress({ promotion }: { promotion: PromotionData }) {
  // `winning` adds both its total and its target, or neither. `status` is compared in its
  // untranslated form, so the colour of "Approved" doesn't depend on the language.
  const { kind, turnover, winning, status } = promotion;
  return (
    <DetailList>
      <DetailRow name={t("PromotionProfile")} below>
        {promotion.title}
      </DetailRow>
      <DetailRow name={t("PromotionTypeProfile")}>{kind && localised(kind)}</DetailRow>
      <DetailRow name={t("BonusDepositProfile")}>{promotion.bonus}</DetailRow>
      <DetailRow name={t("currentTurnOver")}>{promotion.reachedTurnover}</DetailRow>
      <DetailRow name={t("conditionPromotionEnds")} below>
        {turnover && `${t("turnoverReached")} ${turnover}`}
      </DetailRow>
      {winning && (
        <>
          <DetailRow name={t("total_win_lose")}>{winning.total}</DetailRow>
          <DetailRow name={t("win_lose_target")}>{winning.target}</DetailRow>
        </>
      )}
      <DetailRow name={t("promotionEndDate")}>{promotion.endsAt}</DetailRow>
      {status && (
        <DetailRow name={t("status")}>
          <span className={`readable ${status === "Approved" ? styles.approved : styles.other}`}>
            {localised(status)}
          </span>
        </DetailRow>
      )}
    </DetailList>
  );
}
