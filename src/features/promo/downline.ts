import { keepPreviousData, useQuery } from "@tanstack/react-query";
import type { DateRange } from "~/controls/fields/dateRanges";
import { fetchData, fetchDataByPost } from "~/core/api/fetchData";
import { formatDate, toRequestDateTime } from "~/core/dateTime";
import { type DownlineMember, readDownline } from "~/core/records/referral";
import { filterBySearch } from "~/core/search";

/** Formats the default period as days: "15/03/2024 - 15/03/2024". */
export const formatDayRange = ({ start, end }: DateRange) =>
  [start, end].map((at) => formatDate(at).split("-").reverse().join("/")).join(" - ");

/** Formats a period that the player has selected as two timestamps in UTC. */
export const formatDateTimeRange = ({ start, end }: DateRange) =>
  [start, end].map(toRequestDateTime).join(" - ");

/** Loads all members whom the player has referred, or only those of a period. */
export const useDownline = (period: string | undefined) =>
  useQuery({
    queryKey: ["referral-downline", period],
    queryFn: () =>
      period
        ? fetchDataByPost("getReferalDownline", { daterange: period }, readDownline)
        : fetchData("referral-downline", readDownline),
    placeholderData: keepPreviousData,
  });

/** Searches all columns except the first deposit. */
export const findMembers = (members: DownlineMember[], typed: string): DownlineMember[] =>
  filterBySearch(members, typed, ({ number, userName, joined, lastLogin, lastDeposit }) => [
    String(number),
    userName,
    joined,
    lastLogin,
    lastDeposit,
  ]);
