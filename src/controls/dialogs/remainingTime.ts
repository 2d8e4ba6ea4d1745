import type { RemainingTime } from "~/core/records/promotion";
import { t, useTextTable } from "~/core/texts/texts";

/**
 * Returns a text such as "1 year 2 months 5 days 3 hours" in the player's language, without the units that are 0. More
 * than 30 days are split into months of 30 days. Returns "Expired" if no time is left, and "-" if the time is unknown.
 */
export const remainingTimeText = (remaining: RemainingTime): string => {
  const { years = 0, days = 0, hours = 0 } = remaining;
  if (Math.max(years, days, hours) <= 0)
    return Object.values(remaining).some((amount) => amount !== undefined) ? t("Expired") : "-";
  const months = days > 30 ? Math.floor(days / 30) : 0;
  const parts = { year: years, month: months, day: days - months * 30, hour: hours };
  return Object.entries(parts)
    .filter(([, amount]) => amount > 0)
    .map(([unit, amount]) =>
      new Intl.NumberFormat(useTextTable.getState().code, {
        style: "unit",
        unit,
        unitDisplay: "long",
      }).format(amount),
    )
    .join(" ");
};
