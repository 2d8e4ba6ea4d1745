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
  // Some rounds are settled late, so balances are refetched again after five seconds. Some games continue in a separate
  // tab, so balances are also refetched whenever the player returns to this tab.
  setTimeout(refreshMoney, 5_000);
  refreshOnReturn(refreshMoneyNowAndLater);
};

/**
 * Polls the balance during a game, because the back office would otherwise see no activity and end the session. Returns
 * a function that stops the polling.
 */
const keepSessionAlive = () => {
  // In browsers, a hidden tab isn't polled. On Android, the client is also hidden during a game, because the in-app
  // browser covers it.
  const isPlaying = () => hasInAppBrowser || !document.hidden;
  const timer = setInterval(() => isPlaying() && void refreshWalletBalance(), 5 * 60_000);
  return () => clearInterval(timer);
};

/**
 * Whether the game needs a separate tab. SKYWIND's games always do. Plain HTTP games do if the client uses HTTPS,
 * because browsers block HTTP pages in an iframe.
 */
const needsSeparateTab = (game: GameRecord, url: string) =>
  game.name === "SKYWIND" || (location.protocol === "https:" && /^http:/i.test(url));

type PlayOptions = {
  fullscreen?: boolean;
  /** Requests the game again, for a new tab. Resolves to `undefined` if there is no game to open. */
  relaunch?: () => Promise<GameSource | undefined>;
  /** Called if the game provider has sent the player back to the site before the game had loaded. */
  onRedirectedBack?: () => void;
};

/** Opens the game on top of the page, where the player may rotate the screen, or in a separate tab if necessary. */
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
  // Ignores the second tap of a double tap. It would open another in-app browser, and one of the two wouldn't close
  // automatically.
  blockTaps();
  void allowRotation();
  void hideBars();
  const stopKeepAlive = keepSessionAlive();
  const openedAt = Date.now();
  const onClosed = (lastPageDuration = Number.POSITIVE_INFINITY) => {
    stopKeepAlive();
    handleGameClosed();
    // The in-app browser doesn't report whether a game has loaded. A redirect back to the site counts as a failed start
    // if it comes within a minute after opening the game, and if the last page was shown for less than five seconds.
    if (lastPageDuration < 5_000 && Date.now() - openedAt < 60_000) onRedirectedBack?.();
  };
  // The in-app browser sends `site`, the back office's URL, as a header with its first request. With form fields, that
  // request goes to the site's `form.html`, which requires the header. Without fields, it would go to the game
  // provider, which must not get this URL.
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
        // A page on the client's own server isn't opened in a new tab. It would have the client's origin there, and
        // could access the client's data.
        if (!next?.url || next.isOwn) return false;
        await openInSeparateTab(game.name, next.url, "gameInNewTab", next.fields);
        return true;
      }),
    leaveQuestion: "Are you sure to exit from game?",
    onClosed,
  });
};
