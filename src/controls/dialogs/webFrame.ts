import { t } from "~/core/texts/texts";
import { hasInAppWindow, openInAppWindow } from "~/platform/inAppWindow";
import { goToLinkedPage } from "../outside/goToLinkedPage";
import { linkTarget } from "../outside/linkTarget";
import { openExternal } from "../outside/openExternal";
import { confirmLeave, openDialog, type WebPage } from "./dialogs";

type WebFrame = WebPage & {
  /** Asked whenever the player wants to close it. */
  leaveQuestion?: string;
  /** Called once, however it closed. */
  onClosed?: () => void;
};

/** Sites that refuse to be shown in a frame. */
const messengers =
  /^\s*https?:\/\/([\w-]+\.)*(wa\.me|whatsapp\.com|t\.me|telegram\.me|line\.me|lin\.ee|m\.me|zalo\.me|facebook\.com|instagram\.com|youtube\.com|youtu\.be|twitter\.com|x\.com|tiktok\.com)(\/|$)/i;

/** Phones have readers of their own for these, and a download in a frame reaches nobody. */
const isFile = /\.(pdf|apk)([?#]|$)/i;

const isWebPage = (address: string) =>
  /^\s*https?:\/*[^/\s]/i.test(address) && !messengers.test(address) && !isFile.test(address);

/** Shows a page from outside over the whole screen. Anything but a web page goes to the device. */
export const openWebFrame = ({ address, leaveQuestion, onClosed, ...page }: WebFrame): void => {
  const closed =
    address && !isWebPage(address)
      ? openExternal(address)
      : openDialog(
          { kind: "web", address, ...page },
          { ignoreOutsideTap: true, mayClose: leaveQuestion ? () => confirmLeave(leaveQuestion) : undefined },
        );
  void closed.then(() => onClosed?.());
};

/** Opens a foreign site above the client, with a question before it is left. Only the device's own window can't ask. */
export const openWebLink = async (link: string, name: string): Promise<void> => {
  const target = linkTarget(link);
  if (!target) return;
  if ("page" in target) return goToLinkedPage(target.page, link);
  const { address } = target;
  if (hasInAppWindow && isWebPage(address) && (await openInAppWindow(address, { closeText: t("Close") })))
    return;
  openWebFrame({ address, name, leaveQuestion: "Are you sure want to exit?" });
};
