import { showDialog } from "~/controls/dialogs/dialogs";
import { openPopup } from "~/controls/dialogs/openPopup";
import { withLoadingDialog } from "~/controls/dialogs/withLoadingDialog";
import { goToPageKey, openAccountPanel } from "~/core/goToPageKey";
import type { GameRecord } from "~/core/records/game";
import { isLoggedIn } from "~/core/session";
import { GameLaunchDialog } from "./GameLaunchDialog";
import {
  defaultRefusal,
  type LaunchResult,
  requestGame,
  requestGameOrDemo,
  requestProvider,
} from "./gameLaunch";
import { showSubGames } from "./gamePages";
import type { GameSource } from "./gameSource";
import { playGame } from "./playGame";
import { WalletTransferDialog } from "./WalletTransferDialog";

const noConnection = "Please check your network connectivity and try again";

/** Tells the player that the money was transferred, but the game hasn't opened. */
const showMoneyMoved = (reason?: string) =>
  void showDialog(
    { kind: "message", title: "Alert", message: "moneyMovedGameNotOpened", rows: reason ? [reason] : [] },
    { separate: true },
  );

type Attempt = {
  request: () => Promise<LaunchResult>;
  /** The open launch dialog. It stays open behind an error message, and is closed in all other cases. */
  launchDialog?: { close: () => void };
  moved?: boolean;
};

const handleLaunchResult = (
  result: LaunchResult,
  game: GameRecord,
  { request, launchDialog, moved }: Attempt,
): void => {
  if (result.is === "unreachable" || result.is === "refused") {
    const refusal = result.is === "refused" ? result.message : undefined;
    if (moved) return void showMoneyMoved(refusal ?? noConnection);
    const title = refusal === undefined ? "Connection Error" : launchDialog ? "Warning" : "Alert";
    return void showDialog({ kind: "message", title, message: refusal ?? noConnection });
  }
  launchDialog?.close();
  if (result.is === "play") {
    const relaunch = async (): Promise<GameSource | undefined> => {
      const next = await withLoadingDialog(game.name, request());
      if (next?.is === "play") return next.source;
      if (next) handleLaunchResult(next, game, { request, moved });
      return undefined;
    };
    return void playGame(game, result.source, {
      // Games may use full screen if they aren't slots and were opened without the launch dialog.
      fullscreen: !launchDialog && game.listedUnder !== "slots",
      relaunch,
      onRedirectedBack: () => handleLaunchResult(defaultRefusal, game, { request, moved }),
    });
  }
  if (result.is === "login") openAccountPanel();
  else if (result.is === "games") showSubGames(game.listedUnder, result.games);
  // TypeScript reports an error here if a new kind of result isn't handled.
  else result.is satisfies "handled";
  if (moved && !(result.is === "games" && result.games.length > 0)) showMoneyMoved();
};

type OpenGameOptions = {
  /** The game uses the ZUD wallet. */
  wallet?: boolean;
  /** Money has just been transferred to the game's wallet. */
  moved?: boolean;
  /** The provider has no game list, so the provider itself is started. */
  direct?: boolean;
};

/** Opens the launch dialog. It offers to play for real money, and a demo if the game has one. */
export const openLaunchDialog = (game: GameRecord, { moved }: OpenGameOptions = {}): void => {
  let open = true;
  let mustReportTransfer = moved;
  const play = async (demo: boolean) => {
    if (!demo && !isLoggedIn()) {
      popup.close();
      return openAccountPanel();
    }
    const request = () => requestGameOrDemo(game, demo);
    const result = await request();
    if (!open) return;
    mustReportTransfer = false;
    handleLaunchResult(result, game, { request, launchDialog: popup, moved });
  };
  const popup = openPopup(() => <GameLaunchDialog game={game} onPlay={play} />, { blurred: true });
  void popup.closed.then(() => {
    open = false;
    if (mustReportTransfer) showMoneyMoved();
  });
};

/** Starts a game. If `hasDemo` is set, even to `false`, the launch dialog opens first, except with `direct`. */
export const openGame = async (
  game: GameRecord,
  { wallet = false, moved = false, direct = false }: OpenGameOptions = {},
) => {
  if (!direct && game.hasDemo !== undefined) return openLaunchDialog(game, { moved });
  const request = () => (direct ? requestProvider(game) : requestGame(game, { wallet }));
  const result = await withLoadingDialog(game.name, request());
  if (result) handleLaunchResult(result, game, { request, moved });
  else if (moved) showMoneyMoved();
};

/** Lets the player transfer money to the game's wallet before the game starts. */
export const openTransferDialog = (game: GameRecord, wallet: "ZUD" | "IDN"): void => {
  let next = () => {};
  const { closed } = openPopup((close) => {
    const closeThen = (action: () => void) => () => {
      next = action;
      close();
    };
    return (
      <WalletTransferDialog
        wallet={wallet}
        onPlay={(moved) => closeThen(() => void openGame(game, { wallet: wallet === "ZUD", moved }))()}
        onDownload={wallet === "IDN" ? closeThen(() => goToPageKey("downloadPoker")) : undefined}
      />
    );
  });
  void closed.then(() => next());
};
