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

/** SKYWIND's games only run in a separate tab. So do plain HTTP games, because an HTTPS page can't show them. */
const needsSeparateTab = (game: GameRecord, url: string) =>
  game.name === "SKYWIND" || (location.protocol === "https:" && /^http:/i.test(url));

type PlayOptions = {
  fullscreen?: boolean;
  /** Requests the game again. If that fails, the player sees a message. */
  relaunch?: () => Promise<GameSource | undefined>;
  /** Called if the game provider has sent the player back to the site before the game had loaded. */
  onRedirectedBack?: () => void;
};

/**
 * Opens the game on top of the page, or in a separate tab if necessary. The player may rotate the screen until the game
 * is closed.
 */
export const playGame = async (
  game: GameRecord,
  source: GameSource,
  { fullscreen, relaunch, onRedirectedBack }: PlayOptions = {},
): Promise<void> => {
  const { url, fields } = source;
  // On Android, games with form fields aren't opened in a separate tab, because the device's own browser can't receive
  // the fields.
  if (url && !(fields && hasInAppBrowser) && needsSeparateTab(game, url))
    return openInSeparateTab(game.name, url, "gameInNewTab", fields);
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
    // the game hasn't loaded. Redirects after the first minute don't count, because `lastPageDuration` may also be
    // short if a game never finished loading.
    if (lastPageDuration < 5_000 && Date.now() - openedAt < 60_000) onRedirectedBack?.();
  };
  // `site` is the URL of the back office, which the in-app browser sends with its first request. The site's own page,
  // which posts the form fields, may get this URL, but the game provider may not.
  const site = fields && siteConfig()?.baseUrl;
  const options = { fields, site, closeText: t("Close"), isExitPage: isGameExit, onClosed };
  if (url && (await openInAppBrowser(url, options))) return;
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
        // A page on the client's own server isn't opened, because it would have the client's origin in a new tab.
        if (!next?.url || next.isOwn) return false;
        await openInSeparateTab(game.name, next.url, "gameInNewTab", next.fields);
        return true;
      }),
    leaveQuestion: "Are you sure to exit from game?",
    onClosed,
  });
};
