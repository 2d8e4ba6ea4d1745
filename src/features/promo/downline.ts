import { keepPreviousData, useQuery } from "@tanstack/react-query";
import type { DateRange } from "~/controls/fields/dateRanges";
import { fetchData, fetchDataByPost } from "~/core/api/fetchData";
import { dayText, toRequestDateTime } from "~/core/dateTime";
import { type DownlineMember, readDownline } from "~/core/records/referral";
import { filterBySearch } from "~/core/search";

/** Days as the back office takes them before the player has chosen any: "15/03/2024 - 15/03/2024" */
export const formatDayRange = ({ start, end }: DateRange) =>
  [start, end].map((at) => dayText(at).split("-").reverse().join("/")).join(" - ");

/** The same once the player has chosen a period: two moments. */
export const formatDateTimeRange = ({ start, end }: DateRange) =>
  [start, end].map(toRequestDateTime).join(" - ");

/** Everybody whom the player has won, or those who came within a period. */
export const useDownline = (period: string | undefined) =>
  useQuery({
    queryKey: ["referral-downline", period],
    queryFn: () =>
      period
        ? fetchDataByPost("getReferalDownline", { daterange: period }, readDownline)
        : fetchData("referral-downline", readDownline),
    placeholderData: keepPreviousData,
  });

/** Whoever has the text in his number, name, or times; the first deposit isn't looked at. */
export const findMembers = (members: DownlineMember[], typed: string): DownlineMember[] =>
  filterBySearch(members, typed, ({ number, userName, joined, lastLogin, lastDeposit }) => [
    String(number),
    userName,
    joined,
    lastLogin,
    lastDeposit,
  ]);
