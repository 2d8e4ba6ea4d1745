import { queryOptions } from "@tanstack/react-query";
import { requestPostJson, requestPostQuery } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { fetchData, readReply } from "~/core/api/fetchData";
import { resolveOutcome, safeToRetry } from "~/core/api/outcome";
import { withQuery } from "~/core/api/paths";
import { queryClient } from "~/core/api/queryClient";
import { playerCode } from "~/core/profile";
import { readAnswer } from "~/core/records/answer";
import { type BonusCodeEvent, isSuccess, readBonusHistory, readMyBonus } from "~/core/records/bonus";
import { integer, object, text } from "~/core/records/read";

export const myBonusQuery = queryOptions({
  queryKey: ["ajaxmyBonus"],
  queryFn: async () => fetchData(withQuery("ajaxmyBonus", { player_id: await playerCode() }), readMyBonus),
});

/** Asks anew; nothing when there is no answer. */
export const reloadMyBonus = () => queryClient.fetchQuery(myBonusQuery).catch(() => undefined);

const asPlayer = async (fields: Record<string, unknown>) => ({ player_id: await playerCode(), ...fields });

export const bonusHistoryQuery = queryOptions({
  queryKey: ["checkBonusHistory"],
  queryFn: async () =>
    readReply(
      await requestPostQuery("checkBonusHistory", { json: await asPlayer({ front_end: "1" }) }),
      (body) => {
        const reply = object(body);
        const message = text(reply?.message);
        // For a player who has had no bonus the reply comes without data.
        return reply && (!message || isSuccess(message)) ? readBonusHistory(reply.data) : undefined;
      },
    ),
});

/** What a status within the data says, if it is one like HTTP's. A smaller number means something else. */
const acceptedByStatus = (status = 0) => (status >= 100 ? isSuccessStatus(status) : undefined);

/** The words that say what was done stand within "data". */
const send = async (
  path: "checkBonusEvent" | "applyBonusEvent",
  fields: Record<string, unknown>,
  options: Parameters<typeof resolveOutcome>[1],
) => {
  const answer = await resolveOutcome(
    asPlayer(fields).then((json) => requestPostJson(path, json)),
    {
      accepts: ({ accepted, data, message }) => {
        // A no around the data decides. A yes there says only that there is an answer.
        if (accepted === false) return false;
        const within = readAnswer(data).accepted ?? acceptedByStatus(integer(data.status));
        const words = text(data.message) ?? message;
        return within ?? (words ? isSuccess(words) : accepted);
      },
      ...options,
    },
  );
  return answer && { ...answer, message: text(answer.data.message) ?? answer.message };
};

export const checkBonusCode = (code: string) => send("checkBonusEvent", { bonus_code: code }, safeToRetry);

export const applyBonus = ({ id }: BonusCodeEvent) =>
  send("applyBonusEvent", { front_end: "1", bonus_id: id }, { unknown: "bonusOutcomeUnknown" });

const amounts = new Intl.NumberFormat("en-IN", { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** "12,34,567.50", as the site writes what belongs to a bonus. */
export const bonusAmount = (amount: number | undefined) => amount !== undefined && amounts.format(amount);
