import { openWebFrame } from "~/controls/dialogs/webFrame";
import type { GameRecord } from "~/core/records/game";
import { siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { openBeside } from "~/money/openBeside";
import { refreshMoney } from "~/money/refreshMoney";
import { hasInAppWindow, openInAppWindow } from "~/platform/inAppWindow";
import { allowRotation, hideBars, keepPortrait, showBars } from "~/platform/screen";
import { type GameSource, leavesGame } from "./gameLaunch";

const comeBack = () => {
  void keepPortrait();
  void showBars();
  void refreshMoney();
};

/** The device's own window. */
const openWindow = (address: string) =>
  openInAppWindow(address, {
    closeText: t("Close"),
    endsAt: (page) => leavesGame(page, siteConfig()?.baseUrl),
    onClosed: comeBack,
  });

/** The games of this provider run in a browser only. */
const runsOutside = (game: GameRecord) => game.name === "SKYWIND";

/** Shows the game over the whole screen, which may be turned, until the player leaves it. */
export const playGame = async (
  game: GameRecord,
  { address, html }: GameSource,
  fullscreen: boolean,
): Promise<void> => {
  if (address && runsOutside(game)) return openBeside(game.name, address, "gameInNewTab");
  void allowRotation();
  void hideBars();
  if (address && !html && hasInAppWindow && (await openWindow(address))) return;
  openWebFrame({
    address,
    html,
    name: game.name,
    fullscreen,
    leaveQuestion: "Are you sure to exit from game?",
    onClosed: comeBack,
  });
};
