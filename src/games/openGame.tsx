import { showDialog } from "~/controls/dialogs/dialogs";
import { openPopup } from "~/controls/dialogs/openPopup";
import { withLoadingDialog } from "~/controls/dialogs/withLoadingDialog";
import { goToPageKey, openAccountPanel } from "~/core/goToPageKey";
import type { GameRecord } from "~/core/records/game";
import { isLoggedIn } from "~/core/session";
import { GameLaunchDialog } from "./GameLaunchDialog";
import {
  askForGame,
  askForGameOrDemo,
  askForProvider,
  type LaunchAnswer,
  notAtTheMoment,
} from "./gameLaunch";
import { showSubGames } from "./gamePages";
import type { GameSource } from "./gameSource";
import { playGame } from "./playGame";
import { WalletTransferDialog } from "./WalletTransferDialog";

const noConnection = "Please check your network connectivity and try again";

/** Tells that the money has arrived, and only the game hasn't opened. `reason` where there is one. */
const tellOfMoney = (reason?: string) =>
  void showDialog(
    { kind: "message", title: "Alert", message: "moneyMovedGameNotOpened", rows: reason ? [reason] : [] },
    { separate: true },
  );

type Attempt = {
  /** Asks the back office for the game. */
  ask: () => Promise<LaunchAnswer>;
  /** The open question how to play: it stays below a message and makes way for all else. */
  choice?: { close: () => void };
  moved?: boolean;
};

/** Does what the back office's answer asks for. */
const follow = (answer: LaunchAnswer, game: GameRecord, { ask, choice, moved }: Attempt): void => {
  if (answer.is === "unreachable" || answer.is === "refused") {
    const refusal = answer.is === "refused" ? answer.message : undefined;
    if (moved) return void tellOfMoney(refusal ?? noConnection);
    const title = refusal === undefined ? "Connection Error" : choice ? "Warning" : "Alert";
    return void showDialog({ kind: "message", title, message: refusal ?? noConnection });
  }
  choice?.close();
  if (answer.is === "play") {
    const launchAnew = async (): Promise<GameSource | undefined> => {
      const next = await withLoadingDialog(game.name, ask());
      if (next?.is === "play") return next.source;
      if (next) follow(next, game, { ask, moved });
      return undefined;
    };
    return void playGame(game, answer.source, {
      // Slot games don't get the full screen: they would cover the way out.
      fullscreen: !choice && game.listedUnder !== "slots",
      launchAnew,
      onRedirectedBack: () => follow(notAtTheMoment, game, { ask, moved }),
    });
  }
  if (answer.is === "login") openAccountPanel();
  else if (answer.is === "games") showSubGames(game.listedUnder, answer.games);
  // Whoever adds a kind of answer is told here that it does nothing yet.
  else answer.is satisfies "told";
  if (moved && !(answer.is === "games" && answer.games.length > 0)) tellOfMoney();
};

type Road = {
  /** The game has a wallet of its own. */
  wallet?: boolean;
  /** Money has just been moved there. */
  moved?: boolean;
  /** The provider has no list of games: it starts itself. */
  direct?: boolean;
};

/** Asks how to play: stays open until something else takes its place. */
export const chooseHowToPlay = (game: GameRecord, { moved }: Road = {}): void => {
  let open = true;
  let untold = moved;
  const play = async (demo: boolean) => {
    if (!demo && !isLoggedIn()) {
      popup.close();
      return openAccountPanel();
    }
    const ask = () => askForGameOrDemo(game, demo);
    const answer = await ask();
    if (!open) return;
    untold = false;
    follow(answer, game, { ask, choice: popup, moved });
  };
  const popup = openPopup(() => <GameLaunchDialog game={game} onPlay={play} />, { blurred: true });
  void popup.closed.then(() => {
    open = false;
    if (untold) tellOfMoney();
  });
};

/** The one way to start a game. */
export const openGame = async (
  game: GameRecord,
  { wallet = false, moved = false, direct = false }: Road = {},
) => {
  if (!direct && game.hasDemo !== undefined) return chooseHowToPlay(game, { moved });
  const ask = () => (direct ? askForProvider(game) : askForGame(game, { wallet }));
  const answer = await withLoadingDialog(game.name, ask());
  if (answer) follow(answer, game, { ask, moved });
  else if (moved) tellOfMoney();
};

/** Offers to move money into the game's wallet first. */
export const openWithTransfer = (game: GameRecord, wallet: "ZUD" | "IDN"): void => {
  let next = () => {};
  const { closed } = openPopup((close) => {
    const leaveFor = (chosen: () => void) => () => {
      next = chosen;
      close();
    };
    return (
      <WalletTransferDialog
        wallet={wallet}
        onPlay={(moved) => leaveFor(() => void openGame(game, { wallet: wallet === "ZUD", moved }))()}
        onDownload={wallet === "IDN" ? leaveFor(() => goToPageKey("downloadPoker")) : undefined}
      />
    );
  });
  void closed.then(() => next());
};
