import { openWebFrame } from "~/controls/dialogs/webFrame";
import { refreshOnReturn } from "~/controls/refreshOnReturn";
import { blockTaps } from "~/controls/tapGuard";
import type { GameRecord } from "~/core/records/game";
import { siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { refreshWalletBalance } from "~/money/balance";
import { openInSeparateTab } from "~/money/openInSeparateTab";
import { refreshMoney, refreshMoneyNowAndLater } from "~/money/refreshMoney";
import { hasInAppWindow, openInAppWindow } from "~/platform/inAppWindow";
import { allowRotation, hideBars, keepPortrait, showBars } from "~/platform/screen";
import { leavesGame } from "./gameLaunch";
import type { GameSource } from "./gameSource";

const comeBack = () => {
  void keepPortrait();
  void showBars();
  void refreshMoneyNowAndLater();
  // Some rounds are settled a little later, and some games go on in a tab of their own.
  setTimeout(refreshMoney, 5_000);
  refreshOnReturn(refreshMoneyNowAndLater);
};

/** A site hears nothing of a game, and would end the session of whoever plays for long: so it is asked something. */
const keepSession = () => {
  // On Android the game's window hides the client, so being hidden doesn't mean that nobody plays.
  const plays = () => hasInAppWindow || !document.hidden;
  const timer = setInterval(() => plays() && void refreshWalletBalance(), 5 * 60_000);
  return () => clearInterval(timer);
};

/** Games of this provider run in a browser only. A page on https can't show one that comes over http. */
const runsOutside = (game: GameRecord, address: string) =>
  game.name === "SKYWIND" || (location.protocol === "https:" && /^http:/i.test(address));

type Launch = {
  fullscreen?: boolean;
  /** Asks the site for the game once more, and tells the player if it doesn't come. */
  launchAnew?: () => Promise<GameSource | undefined>;
  /** Called when the game's maker has sent the player back to the site before the game had loaded. */
  onRedirectedBack?: () => void;
};

/** Shows the game over the whole screen, which may be turned, until the player leaves it. */
export const playGame = async (
  game: GameRecord,
  source: GameSource,
  { fullscreen, launchAnew, onRedirectedBack }: Launch = {},
): Promise<void> => {
  const { address, fields } = source;
  // The device's own browser can't be given a form.
  if (address && !(fields && hasInAppWindow) && runsOutside(game, address))
    return openInSeparateTab(game.name, address, "gameInNewTab", fields);
  // A quick second tap would open a second window, and that one wouldn't close at its end.
  blockTaps();
  void allowRotation();
  void hideBars();
  const letGo = keepSession();
  const openedAt = Date.now();
  const onClosed = (stood = Number.POSITIVE_INFINITY) => {
    letGo();
    comeBack();
    // The device's window doesn't tell whether a game has loaded. Whoever was sent on within seconds has seen none; but of
    // a game that never finishes loading only its way home is told.
    if (stood < 5_000 && Date.now() - openedAt < 60_000) onRedirectedBack?.();
  };
  // Only the site's own page, which sends the form, may hear of the site: no maker of games does.
  const site = fields && siteConfig()?.baseUrl;
  const options = { fields, site, closeText: t("Close"), isExitPage: leavesGame, onClosed };
  if (address && (await openInAppWindow(address, options))) return;
  openWebFrame({
    ...source,
    name: game.name,
    game: true,
    fullscreen,
    isExitPage: leavesGame,
    onRedirectedBack,
    openInNewTab:
      launchAnew &&
      (async () => {
        blockTaps();
        const next = await launchAnew();
        // In a tab a page of the site's own server would get the client's origin.
        if (!next?.address || next.isOwn) return false;
        await openInSeparateTab(game.name, next.address, "gameInNewTab", next.fields);
        return true;
      }),
    leaveQuestion: "Are you sure to exit from game?",
    onClosed,
  });
};
