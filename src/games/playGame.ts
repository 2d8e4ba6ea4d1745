import { offerLink } from "~/controls/dialogs/offerLink";
import { openWebFrame } from "~/controls/dialogs/webFrame";
import { refreshOnReturn } from "~/controls/refreshOnReturn";
import type { GameRecord } from "~/core/records/game";
import { siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { refreshMoney } from "~/money/refreshMoney";
import { closeInAppWindow, hasInAppWindow, openInAppWindow } from "~/platform/inAppWindow";
import { openAddress, openBrowserTab } from "~/platform/links";
import { allowRotation, hideBars, keepPortrait, showBars } from "~/platform/screen";
import { type GameSource, leavesGame } from "./gameLaunch";

const comeBack = () => {
  void keepPortrait();
  void showBars();
  void refreshMoney();
};

/** The device's own window closes by itself when the game goes back to the site. */
const openWindow = (address: string) => {
  let loaded = false;
  return openInAppWindow(address, {
    closeText: t("Close"),
    onPage: (page) => {
      if (leavesGame(page, { loaded, baseUrl: siteConfig()?.baseUrl ?? "" })) void closeInAppWindow();
      loaded = true;
    },
    onClosed: comeBack,
  });
};

/** The games of this provider run in a browser only. */
const runsOutside = (game: GameRecord) => game.name === "SKYWIND";

/** Shows the game over the whole screen, which may be turned, until the player leaves it. */
export const playGame = async (
  game: GameRecord,
  { address, html }: GameSource,
  fullscreen: boolean,
): Promise<void> => {
  if (address && runsOutside(game)) {
    // What was won or lost there shows once the player looks at this tab again.
    refreshOnReturn(refreshMoney);
    if ((await openAddress(address)) || (await openBrowserTab(address))) return;
    return offerLink(game.name, address, t("gameInNewTab"));
  }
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
