import { useEffect } from "react";
import { promptLogin, showDialog } from "~/controls/dialogs/dialogs";
import { siteCurrency } from "~/core/amounts";
import { openAccountPanel } from "~/core/goToPageKey";
import type { GameRecord } from "~/core/records/game";
import { isLoggedIn } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { openLobby } from "./gamePages";
import { preloadGameDialogs, withGameDialogs } from "./loadGameDialogs";
import { type GameEntry, routeGameEntry, type TapPlace } from "./routeGameEntry";

const showRefusal = (why: "blocked" | "maintenance") =>
  why === "blocked"
    ? showDialog({ kind: "warning", message: "blockedGamesWarning" })
    : showDialog({ kind: "message", title: "Maintenance", message: "This game is under maintenance" });

const handleGameEntry = (game: GameRecord, place: TapPlace, entry: GameEntry) => {
  switch (entry.to) {
    case "login":
      return openAccountPanel();
    case "loginQuestion":
      if (entry.text === "Please login to continue") return void promptLogin();
      return void showDialog({ kind: "warning", message: entry.text }).then((ok) => ok && openAccountPanel());
    case "refusal":
      return void showRefusal(entry.why);
    case "lobby":
      return openLobby(entry.lobby, game.brandSlug, { onStrip: typeof place === "object" });
    case "choice":
      return void withGameDialogs((dialogs) => dialogs.openLaunchDialog(game));
    case "transfer":
      return void withGameDialogs((dialogs) => dialogs.openTransferDialog(game, entry.wallet));
    case "game":
      return void withGameDialogs((dialogs) => dialogs.openGame(game, { direct: entry.direct }));
  }
};

export const useGameTap = (place: TapPlace) => {
  useEffect(preloadGameDialogs, []);
  return (game: GameRecord): void => {
    const { config, providers } = useSiteState.getState();
    const context = {
      place,
      guest: !isLoggedIn(),
      currency: siteCurrency(),
      demoBeforeLogin: !!config?.demoBeforeLogin,
      wallets: providers.wallets,
    };
    handleGameEntry(game, place, routeGameEntry(game, context));
  };
};
