import { openWebFrame } from "~/controls/dialogs/webFrame";
import { refreshOnReturn } from "~/controls/refreshOnReturn";
import { blockTaps } from "~/controls/tapGuard";
import type { GameRecord } from "~/core/records/game";
import { siteConfig } from "~/core/siteState";
import { t } from "~/core/texts/texts";
import { refreshWalletBalance } from "~/money/balance";
import { openInSeparateTab } from "~/money/openInSeparateTab";
import { refreshMoney, refreshMoneyNowAndLater } from "~/money/refreshMoney";
import { hasInAppBrowser, openInAppBrowser } from "~/platform/inAppBrowser";
import { allowRotation, hideBars, keepPortrait, showBars } from "~/platform/screen";
import { isGameExit } from "./gameLaunch";
import type { GameSource } from "./gameSource";

const handleGameClosed = () => {
  void keepPortrait();
  void showBars();
  void refreshMoneyNowAndLater();
  // Some rounds are settled a few seconds later, and some games continue in a separate tab.
  setTimeout(refreshMoney, 5_000);
  refreshOnReturn(refreshMoneyNowAndLater);
};

/** The back office sees no activity during a game and would end the session, so the balance is polled. */
const keepSessionAlive = () => {
  // On Android, the in-app browser hides the client, although the player is still playing.
  const isPlaying = () => hasInAppBrowser || !document.hidden;
  const timer = setInterval(() => isPlaying() && void refreshWalletBalance(), 5 * 60_000);
  return () => clearInterval(timer);
};

/** Games of this provider only run in a separate tab. So do plain HTTP games, because an HTTPS page can't show them. */
const needsSeparateTab = (game: GameRecord, address: string) =>
  game.name === "SKYWIND" || (location.protocol === "https:" && /^http:/i.test(address));

type PlayOptions = {
  fullscreen?: boolean;
  /** Requests the game again. If that fails, the player sees a message. */
  relaunch?: () => Promise<GameSource | undefined>;
  /** Called if the game provider has sent the player back to the site before the game had loaded. */
  onRedirectedBack?: () => void;
};

/** Shows the game on the whole screen, which may be rotated, until the player leaves it. */
export const playGame = async (
  game: GameRecord,
  source: GameSource,
  { fullscreen, relaunch, onRedirectedBack }: PlayOptions = {},
): Promise<void> => {
  const { address, fields } = source;
  // Form fields can't be passed to the device's own browser.
  if (address && !(fields && hasInAppBrowser) && needsSeparateTab(game, address))
    return openInSeparateTab(game.name, address, "gameInNewTab", fields);
  // A double tap would open two in-app browsers, and one of them wouldn't close automatically.
  blockTaps();
  void allowRotation();
  void hideBars();
  const stopKeepAlive = keepSessionAlive();
  const openedAt = Date.now();
  const onClosed = (lastPageDuration = Number.POSITIVE_INFINITY) => {
    stopKeepAlive();
    handleGameClosed();
    // The in-app browser doesn't report whether a game has loaded. If the player was redirected within a few seconds,
    // it hasn't. Redirects after the first minute don't count, because `lastPageDuration` may also be short if a game
    // never finished loading.
    if (lastPageDuration < 5_000 && Date.now() - openedAt < 60_000) onRedirectedBack?.();
  };
  // The site's own page, which posts the form, may get the URL of the back office, but the game provider may not.
  const site = fields && siteConfig()?.baseUrl;
  const options = { fields, site, closeText: t("Close"), isExitPage: isGameExit, onClosed };
  if (address && (await openInAppBrowser(address, options))) return;
  openWebFrame({
    ...source,
    name: game.name,
    game: true,
    fullscreen,
    isExitPage: isGameExit,
    onRedirectedBack,
    openInNewTab:
      relaunch &&
      (async () => {
        blockTaps();
        const next = await relaunch();
        // In a new tab, a page on the site's own server would have the client's origin.
        if (!next?.address || next.isOwn) return false;
        await openInSeparateTab(game.name, next.address, "gameInNewTab", next.fields);
        return true;
      }),
    leaveQuestion: "Are you sure to exit from game?",
    onClosed,
  });
};
