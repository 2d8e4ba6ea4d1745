/*
 * Turns a tap on a game into what follows it: a login, a message, a lobby, a dialog or the game
 * itself. The hook collects the current state of the site, `resolveGameTap` decides from it, and
 * `handleTapResult` only carries out the decision.
 */
import { useEffect } from "react";
import { promptLogin, showDialog } from "~/controls/dialogs/dialogs";
import { siteCurrency } from "~/core/amounts";
import { openAccountPanel } from "~/core/goToPageKey";
import type { GameRecord } from "~/core/records/game";
import { isLoggedIn } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { openLobby } from "./gamePages";
import { preloadGameDialogs, withGameDialogs } from "./loadGameDialogs";
import { type GameTapResult, resolveGameTap, type TapPlace } from "./resolveGameTap";

const showRefusal = (why: "blocked" | "maintenance") =>
  why === "blocked"
    ? showDialog({ kind: "warning", message: "blockedGamesWarning" })
    : showDialog({ kind: "message", title: "Maintenance", message: "This game is under maintenance" });

const handleTapResult = (game: GameRecord, place: TapPlace, result: GameTapResult) => {
  switch (result.to) {
    case "login":
      return openAccountPanel();
    case "loginQuestion":
      // The exact text selects the login prompt. With any other wording the player sees a warning
      // instead, and the account panel opens only after a confirmation, so both places must use
      // the same text.
      if (result.text === "Please login to continue") return void promptLogin();
      return void showDialog({ kind: "warning", message: result.text }).then(
        (ok) => ok && openAccountPanel(),
      );
    case "refusal":
      return void showRefusal(result.why);
    case "lobby":
      return openLobby(result.lobby, game.brandSlug, { onStrip: typeof place === "object" });
    case "choice":
      return void withGameDialogs((dialogs) => dialogs.openLaunchDialog(game));
    case "transfer":
      return void withGameDialogs((dialogs) => dialogs.openTransferDialog(game, result.wallet));
    case "game":
      return void withGameDialogs((dialogs) => dialogs.openGame(game, { direct: result.direct }));
  }
};

export const useGameTap = (place: TapPlace) => {
  useEffect(preloadGameDialogs, []);
  return (game: GameRecord): void => {
    // Read at the time of the tap and not during rendering, so a handler from an earlier render
    // still sees the current login, currency and wallets.
    const { config, providers } = useSiteState.getState();
    const context = {
      place,
      guest: !isLoggedIn(),
      currency: siteCurrency(),
      demoBeforeLogin: !!config?.demoBeforeLogin,
      wallets: providers.wallets,
    };
    handleTapResult(game, place, resolveGameTap(game, context));
  };
};
