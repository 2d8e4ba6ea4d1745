import { t } from "~/core/texts/texts";
import { hasInAppBrowser, openInAppBrowser } from "~/platform/inAppBrowser";
import { goToLinkedPage } from "../outside/goToLinkedPage";
import { linkTarget } from "../outside/linkTarget";
import { openExternal } from "../outside/openExternal";
import { confirmLeave, openDialog, type WebPage } from "./dialogs";

type WebFrame = WebPage & {
  /** Question to the player before the page closes. */
  leaveQuestion?: string;
  /** Called once, after the page has closed or has been opened outside the client. */
  onClosed?: () => void;
};

const unframeableSites =
  /^\s*https?:\/\/([\w-]+\.)*(wa\.me|whatsapp\.com|t\.me|telegram\.me|line\.me|lin\.ee|m\.me|zalo\.me|facebook\.com|instagram\.com|youtube\.com|youtu\.be|twitter\.com|x\.com|tiktok\.com)(\/|$)/i;

/** Phones open these files in other apps, and an iframe can't download them. */
const fileUrlPattern = /\.(pdf|apk)([?#]|$)/i;

const isWebPage = (url: string) =>
  /^\s*https?:\/*[^/\s]/i.test(url) && !unframeableSites.test(url) && !fileUrlPattern.test(url);

/**
 * Shows an external page over the whole screen. Files, social networks, messengers and URLs that aren't web pages are
 * opened outside the client.
 */
export const openWebFrame = ({ url, leaveQuestion, onClosed, ...page }: WebFrame): void => {
  const closed =
    url && !isWebPage(url)
      ? openExternal(url)
      : openDialog(
          { kind: "web", url, ...page },
          { ignoreOutsideTap: true, mayClose: leaveQuestion ? () => confirmLeave(leaveQuestion) : undefined },
        );
  void closed.then(() => onClosed?.());
};

/**
 * Opens the target of a link: a page of the client or an external site. If the external site is shown in an iframe, the
 * player is asked before the iframe closes.
 */
export const openWebLink = async (link: string, name: string): Promise<void> => {
  const target = linkTarget(link);
  if (!target) return;
  if ("page" in target) return goToLinkedPage(target.page, link);
  const { url } = target;
  if (hasInAppBrowser && isWebPage(url) && (await openInAppBrowser(url, { closeText: t("Close") }))) return;
  openWebFrame({ url, name, leaveQuestion: "Are you sure want to exit?" });
};
