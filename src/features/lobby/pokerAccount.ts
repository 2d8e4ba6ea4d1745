/*
 * Loads the player's poker ID as a cached query and sends a new password for that ID. The two
 * error functions check the password and its repetition, and return a text key, or undefined if
 * the input is fine.
 */
import { useQuery } from "@tanstack/react-query";
import { requestGetParsed, requestPostJson } from "~/core/api/client";
import { readResponse } from "~/core/api/fetchData";
import { object, text } from "~/core/records/read";
import type { TextKey } from "~/core/texts/texts";
import { isStrongPassword } from "~/player/passwordRules";

/** Loads the player's ID in the poker app, or "" if the player has no ID. */
const fetchPokerPlayerId = async (): Promise<string> =>
  readResponse(await requestGetParsed("idn_apk"), (body) => {
    const response = object(body);
    // An empty string is a valid answer, meaning no ID. A body that isn't an object or that
    // carries a message gives undefined instead, which keeps a refusal apart from a missing ID.
    return response && !text(response.message) ? (text(object(response.data)?.player_id) ?? "") : undefined;
  });

export const usePokerPlayerId = () => useQuery({ queryKey: ["idn_apk"], queryFn: fetchPokerPlayerId });

export const setPokerPassword = (playerId: string, password: string, repeated: string) =>
  requestPostJson("resetIdnApkPassword", {
    agent_id: playerId,
    new_password: password,
    confirm_password: repeated,
  });

export const pokerPasswordError = (password: string): TextKey | undefined => {
  // An empty field gets its own text, before the strength check could report a wrong format.
  if (!password) return "PasswordValidationError";
  return isStrongPassword(password) ? undefined : "InvalidFormat";
};

export const pokerRepeatError = (repeated: string, password: string): TextKey | undefined =>
  repeated === password ? undefined : "PasswordValidationError2";
