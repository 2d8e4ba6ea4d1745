import { type Reply, requestGetParsed, requestPostJson } from "~/core/api/client";
import { isSuccessStatus, SessionChangedError, statusGone } from "~/core/api/errors";
import { backOfficeAddress } from "~/core/api/headers";
import { encodeOnce, joinPath, withQuery } from "~/core/api/paths";
import { reportAppError } from "~/core/crashReport";
import { readAnswer, tellsOfCrash } from "~/core/records/answer";
import { type GameRecord, readSubGames } from "~/core/records/game";
import { object, type Raw, text } from "~/core/records/read";
import { isLoggedIn } from "~/core/session";
import { isBackOfficeUrl } from "~/core/siteState";
import { findSource, type GameSource } from "./gameSource";

export type LaunchAnswer =
  | { is: "unreachable" }
  /** The player has been told already: the site is gone, or his session is over. */
  | { is: "told" }
  | { is: "games"; games: GameRecord[] }
  | { is: "login" }
  | { is: "play"; source: GameSource }
  | { is: "refused"; message: string };

const isWebAddress = (address: string) => {
  try {
    return /^https?:$/.test(new URL(address).protocol);
  } catch {
    return false;
  }
};

/** Some providers get the player's name and token in the address. */
const withPlayer = (data: Raw) => {
  const address = text(data.url);
  const part = (name: string) => `${name}=${encodeOnce(text(data[name]) ?? "null")}`;
  return address && `${address}?${["username", "token", "lobby", "player_id"].map(part).join("&")}`;
};

const readSource = (data: Raw): GameSource | undefined => {
  const html = text(data.html);
  if (html) return { html };
  const address = text(data.GameUrlSrc) ?? text(data.launch_url) ?? withPlayer(data);
  return address && isWebAddress(address) ? { address } : undefined;
};

/** What the player reads when a game is refused without words. */
export const notAtTheMoment: LaunchAnswer = {
  is: "refused",
  message: "Unable to get Games Now.Contact Administrator...",
};

const isGameList = (data: unknown) =>
  Array.isArray(data) || (object(data) !== undefined && Object.values(data as Raw).every(object));

/** Every request for a game is answered in one of these ways. `guest`: a visitor asked for real play. */
export const readLaunchReply = (
  { status, body }: Reply,
  { game, guest }: { game: GameRecord; guest: boolean },
): LaunchAnswer => {
  const reply = object(body);
  if (status === statusGone) return { is: "told" };
  if (!reply) return { is: "unreachable" };
  const data = isSuccessStatus(status) ? reply.data : undefined;
  const { accepted, message } = readAnswer(reply);
  if (isGameList(data)) {
    const games = readSubGames(data, game);
    // An empty list next to a message ("Please transfer first.") or a server error is a refusal.
    if (games.length > 0 || (!tellsOfCrash(reply) && (accepted ?? !message))) return { is: "games", games };
  }
  if (guest) return { is: "login" };
  const source = readSource(object(data) ?? {});
  if (source) return { is: "play", source };
  return message ? { is: "refused", message } : notAtTheMoment;
};

const ask = async (game: GameRecord, demo: boolean, send: () => Promise<Reply>): Promise<LaunchAnswer> => {
  try {
    const answer = readLaunchReply(await send(), { game, guest: !demo && !isLoggedIn() });
    return answer.is === "play" ? { ...answer, source: await findSource(answer.source) } : answer;
  } catch (error) {
    return { is: error instanceof SessionChangedError ? "told" : "unreachable" };
  }
};

const report = (answer: LaunchAnswer, route: string, ...marks: (string | undefined)[]) => {
  if (answer.is === "refused")
    reportAppError("520", route, ["other category", ...marks, "Game Launch Issue"].join("::"));
  return answer;
};

/** Asks for a game of the catalogue. If the game has a wallet of its own, the path begins with its category. */
export const askForGame = async (game: GameRecord, { wallet = false } = {}): Promise<LaunchAnswer> => {
  const slug = game.categorySlug ?? game.listedUnder;
  const category = wallet && !slug.includes("/") ? `${game.listedUnder}/${slug}` : slug;
  const path = joinPath(...category.split("/"), game.brandSlug ?? "");
  const answer = await ask(game, false, () => requestGetParsed(path));
  return report(answer, backOfficeAddress(path), category, game.brandSlug);
};

/** Asks for a provider that has no list of its own. */
export const askForProvider = async (game: GameRecord): Promise<LaunchAnswer> => {
  const path = "getGameViewByID";
  const fields = { GameBrand: game.brandSlug, GameCat: "slots", IsDemo: false };
  const answer = await ask(game, false, () => requestPostJson(path, fields));
  return report(answer, backOfficeAddress(path), "slots", game.brandSlug);
};

/** Asks for a game that can be tried or played for real. */
export const askForGameOrDemo = async (game: GameRecord, demo: boolean): Promise<LaunchAnswer> => {
  const path = withQuery("subGameLaunch", {
    isDemo: demo ? 1 : 0,
    gameID: game.id,
    gameCode: game.code,
    subGameID: game.subId,
  });
  const answer = await ask(game, demo, () => requestGetParsed(path));
  return report(answer, "subGameLaunch", game.id, game.code);
};

/**
 * Whether a page that the game went to is its way out: an exit, or the site itself. Names of parameters tell nothing:
 * games begin with "?exitUrl=&…", too.
 */
export const leavesGame = (address: string) =>
  address.replace(/[?&#][^?&=/]*=/g, "&").includes("exit") ||
  (isBackOfficeUrl(address) && !/lobbyurl|homeurl/.test(address));
