import { type ApiResponse, requestGetParsed, requestPostJson } from "~/core/api/client";
import { isSuccessStatus, SessionChangedError, statusGone } from "~/core/api/errors";
import { backOfficeUrl } from "~/core/api/headers";
import { encodeOnce, joinPath, withQuery } from "~/core/api/paths";
import { reportAppError } from "~/core/crashReport";
import { hasCrashMessage, readResult } from "~/core/records/apiResult";
import { type GameRecord, readSubGames } from "~/core/records/game";
import { object, type Raw, text } from "~/core/records/read";
import { isLoggedIn } from "~/core/session";
import { isBackOfficeUrl } from "~/core/siteState";
import { type GameSource, resolveGameSource } from "./gameSource";

export type LaunchResult =
  | { is: "unreachable" }
  /** Needs no message here. Either the session has changed, or the site is gone and a full-screen notice says so. */
  | { is: "handled" }
  | { is: "games"; games: GameRecord[] }
  | { is: "login" }
  | { is: "play"; source: GameSource }
  | { is: "refused"; message: string };

const isWebUrl = (url: string) => {
  try {
    return /^https?:$/.test(new URL(url).protocol);
  } catch {
    return false;
  }
};

/** Returns the URL with the player's name, token, lobby and ID as parameters, because some providers need them. */
const addPlayerParameters = (data: Raw) => {
  const url = text(data.url);
  const toParameter = (name: string) => `${name}=${encodeOnce(text(data[name]) ?? "null")}`;
  return url && `${url}?${["username", "token", "lobby", "player_id"].map(toParameter).join("&")}`;
};

const readSource = (data: Raw): GameSource | undefined => {
  const html = text(data.html);
  if (html) return { html };
  const url = text(data.GameUrlSrc) ?? text(data.launch_url) ?? addPlayerParameters(data);
  return url && isWebUrl(url) ? { url } : undefined;
};

/** Refusal with a default message. Used if the back office gives no reason. */
export const defaultRefusal: LaunchResult = {
  is: "refused",
  message: "Unable to get Games Now.Contact Administrator...",
};

const isGameList = (data: unknown) =>
  Array.isArray(data) || (object(data) !== undefined && Object.values(data as Raw).every(object));

/** Reads the response to any request for a game. `guest` means that a guest wants to play for real money. */
export const readLaunchResponse = (
  { status, body }: ApiResponse,
  { game, guest }: { game: GameRecord; guest: boolean },
): LaunchResult => {
  const response = object(body);
  if (status === statusGone) return { is: "handled" };
  if (!response) return { is: "unreachable" };
  const data = isSuccessStatus(status) ? response.data : undefined;
  const { accepted, reason: message } = readResult(response);
  if (isGameList(data)) {
    const games = readSubGames(data, game);
    // An empty list is a refusal if the response contains a server error, a failure flag, or a message without a
    // success flag, such as "Please transfer first."
    if (games.length > 0 || (!hasCrashMessage(response) && (accepted ?? !message)))
      return { is: "games", games };
  }
  if (guest) return { is: "login" };
  const source = readSource(object(data) ?? {});
  if (source) return { is: "play", source };
  return message ? { is: "refused", message } : defaultRefusal;
};

const sendLaunchRequest = async (
  game: GameRecord,
  demo: boolean,
  requestLaunch: () => Promise<ApiResponse>,
): Promise<LaunchResult> => {
  try {
    const result = readLaunchResponse(await requestLaunch(), { game, guest: !demo && !isLoggedIn() });
    return result.is === "play" ? { ...result, source: await resolveGameSource(result.source) } : result;
  } catch (error) {
    return { is: error instanceof SessionChangedError ? "handled" : "unreachable" };
  }
};

const reportRefusal = (result: LaunchResult, route: string, ...details: (string | undefined)[]) => {
  if (result.is === "refused")
    reportAppError("520", route, ["other category", ...details, "Game Launch Issue"].join("::"));
  return result;
};

/**
 * Requests a game from the catalogue. With `wallet`, the path starts with `listedUnder`, unless the category slug
 * already contains a "/".
 */
export const requestGame = async (game: GameRecord, { wallet = false } = {}): Promise<LaunchResult> => {
  const slug = game.categorySlug ?? game.listedUnder;
  const category = wallet && !slug.includes("/") ? `${game.listedUnder}/${slug}` : slug;
  const path = joinPath(...category.split("/"), game.brandSlug ?? "");
  const result = await sendLaunchRequest(game, false, () => requestGetParsed(path));
  return reportRefusal(result, backOfficeUrl(path), category, game.brandSlug);
};

/** Requests a provider that has no game list. */
export const requestProvider = async (game: GameRecord): Promise<LaunchResult> => {
  const path = "getGameViewByID";
  const fields = { GameBrand: game.brandSlug, GameCat: "slots", IsDemo: false };
  const result = await sendLaunchRequest(game, false, () => requestPostJson(path, fields));
  return reportRefusal(result, backOfficeUrl(path), "slots", game.brandSlug);
};

export const requestGameOrDemo = async (game: GameRecord, demo: boolean): Promise<LaunchResult> => {
  const path = withQuery("subGameLaunch", {
    isDemo: demo ? 1 : 0,
    gameID: game.id,
    gameCode: game.code,
    subGameID: game.subId,
  });
  const result = await sendLaunchRequest(game, demo, () => requestGetParsed(path));
  return reportRefusal(result, "subGameLaunch", game.id, game.code);
};

/**
 * Whether the player has left the game: the URL contains "exit", or it is on the back office's host and contains
 * neither "lobbyurl" nor "homeurl". "exit" in the name of a parameter doesn't count, because games also start with
 * "?exitUrl=&…".
 */
export const isGameExit = (url: string) =>
  url.replace(/[?&#][^?&=/]*=/g, "&").includes("exit") ||
  (isBackOfficeUrl(url) && !/lobbyurl|homeurl/.test(url));
