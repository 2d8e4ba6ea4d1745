import { openWebFrame } from "~/controls/dialogs/webFrame";
import { refreshOnReturn } from "~/controls/refreshOnReturn";
import { takeTaps } from "~/controls/shield";
import type { GameRecord } from "~/core/records/game";
import { siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { refreshWalletBalance } from "~/money/balance";
import { openBeside } from "~/money/openBeside";
import { refreshMoney } from "~/money/refreshMoney";
import { hasInAppWindow, openInAppWindow } from "~/platform/inAppWindow";
import { allowRotation, hideBars, keepPortrait, showBars } from "~/platform/screen";
import { type GameSource, leavesGame } from "./gameLaunch";

const endsAt = (page: string) => leavesGame(page, siteConfig()?.baseUrl);

const comeBack = () => {
  void keepPortrait();
  void showBars();
  void refreshMoney();
  // Some rounds are settled a little later, and some games go on in a tab of their own.
  setTimeout(refreshMoney, 5_000);
  refreshOnReturn(refreshMoney);
};

/** A site hears nothing of a game: it would end the session of whoever plays for long. */
const keepSession = () => {
  // A window above the client hides it while he plays.
  const plays = () => hasInAppWindow || !document.hidden;
  const timer = setInterval(() => plays() && void refreshWalletBalance(), 5 * 60_000);
  return () => clearInterval(timer);
};

/** The games of this provider run in a browser only. */
const runsOutside = (game: GameRecord) => game.name === "SKYWIND";

/** Shows the game over the whole screen, which may be turned, until the player leaves it. */
export const playGame = async (
  game: GameRecord,
  { address, html }: GameSource,
  fullscreen: boolean,
): Promise<void> => {
  if (address && runsOutside(game)) return openBeside(game.name, address, "gameInNewTab");
  // A quick second tap would open a second window, and that one wouldn't close at its end.
  takeTaps();
  void allowRotation();
  void hideBars();
  const letGo = keepSession();
  const onClosed = () => {
    letGo();
    comeBack();
  };
  if (address && !html && (await openInAppWindow(address, { closeText: t("Close"), endsAt, onClosed })))
    return;
  openWebFrame({
    address,
    html,
    name: game.name,
    game: true,
    fullscreen,
    endsAt,
    leaveQuestion: "Are you sure to exit from game?",
    onClosed,
  });
};
