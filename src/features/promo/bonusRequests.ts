import { queryOptions } from "@tanstack/react-query";
import { requestPostJson, requestPostQuery } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { fetchData, readResponse } from "~/core/api/fetchData";
import { resolveOutcome, safeToRetry } from "~/core/api/outcome";
import { withQuery } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { loadPlayerCode } from "~/core/profile";
import { readResult } from "~/core/records/apiResult";
import { type BonusCodeEvent, isSuccessMessage, readBonusHistory, readMyBonus } from "~/core/records/bonus";
import { integer, object, text } from "~/core/records/read";

export const myBonusQuery = queryOptions({
  queryKey: ["ajaxmyBonus"],
  queryFn: async () =>
    fetchData(withQuery("ajaxmyBonus", { player_id: await loadPlayerCode() }), readMyBonus),
});

/** Refetches the active bonus. Resolves to `undefined` if the request fails. */
export const reloadMyBonus = () => queryClient.fetchQuery(myBonusQuery).catch(() => undefined);

const withPlayerId = async (fields: Record<string, unknown>) => ({
  player_id: await loadPlayerCode(),
  ...fields,
});

export const bonusHistoryQuery = queryOptions({
  queryKey: ["checkBonusHistory"],
  queryFn: async () =>
    readResponse(
      await requestPostQuery("checkBonusHistory", { json: await withPlayerId({ front_end: "1" }) }),
      (body) => {
        const response = object(body);
        const message = text(response?.message);
        // For players who have never had a bonus, the response contains no data.
        return response && (!message || isSuccessMessage(message))
          ? readBonusHistory(response.data)
          : undefined;
      },
    ),
});

/** Interprets the status inside the data like an HTTP status. Returns `undefined` for numbers below 100. */
const isSuccessInData = (status = 0) => (status >= 100 ? isSuccessStatus(status) : undefined);

/** Sends a request whose response has its message inside "data". */
const sendBonusRequest = async (
  path: "checkBonusEvent" | "applyBonusEvent",
  fields: Record<string, unknown>,
  options: Parameters<typeof resolveOutcome>[1],
) => {
  const result = await resolveOutcome(
    withPlayerId(fields).then((json) => requestPostJson(path, json)),
    {
      accepts: ({ accepted, data, message }) => {
        // The response has an outer status and another one inside "data". An outer failure is final. An outer success
        // only means that the request was processed.
        if (accepted === false) return false;
        const innerResult = readResult(data).accepted ?? isSuccessInData(integer(data.status));
        const resultMessage = text(data.message) ?? message;
        return innerResult ?? (resultMessage ? isSuccessMessage(resultMessage) : accepted);
      },
      ...options,
    },
  );
  return result && { ...result, message: text(result.data.message) ?? result.message };
};

export const checkBonusCode = (code: string) =>
  sendBonusRequest("checkBonusEvent", { bonus_code: code }, safeToRetry);

export const applyBonus = ({ id }: BonusCodeEvent) =>
  sendBonusRequest(
    "applyBonusEvent",
    { front_end: "1", bonus_id: id },
    { unknownMessage: "bonusOutcomeUnknown" },
  );

const amountFormat = new Intl.NumberFormat("en-IN", { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** Formats an amount like "12,34,567.50", as the site does for bonuses. */
export const formatBonusAmount = (amount: number | undefined) =>
  amount !== undefined && amountFormat.format(amount);
