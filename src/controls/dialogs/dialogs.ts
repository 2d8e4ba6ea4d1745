import type { ReactElement } from "react";
import { create } from "zustand";
import { openAccountPanel } from "~/core/goToPageKey";
import { onSessionEnd } from "~/core/session";
import type { Fields } from "~/platform/links";
import { exitIframeFullscreen } from "~/platform/screen";
import { rememberFocus } from "../rememberFocus";
import { blockTaps } from "../tapGuard";

export type Message = {
  /** "warning", "success", "action", "confirm" and "list" have a fixed title, "plain" has none. */
  kind: "message" | "warning" | "error" | "success" | "action" | "confirm" | "list" | "plain";
  title?: string;
  message: string;
  /** Label of the button for the kinds "message", "error" and "success". The others show "Ok". */
  button?: string;
  rows?: string[];
};

export type WebPage = {
  /** URL of the page. Without it, `html` is shown. */
  url?: string;
  /** A complete HTML document. */
  html?: string;
  /** Form fields that are sent to the URL by POST. */
  fields?: Fields;
  /** Whether the iframe ends up on a page of the client's own server. By default, this is derived from `url`. */
  isOwn?: boolean;
  name: string;
  /** Whether the page is a game. Games may, for example, play sound and keep the screen on. */
  game?: boolean;
  /** Allows the page to cover the whole screen, including the close button. */
  fullscreen?: boolean;
  /** Whether the iframe closes automatically at this URL. */
  isExitPage?: (url: string) => boolean;
  /** For a single-use URL: requests a new one and opens it in a tab. Resolves to `false` if no tab was opened. */
  openInNewTab?: () => Promise<boolean>;
  /** Called if the page has redirected back to the site before it had loaded. */
  onRedirectedBack?: () => void;
};

type Question = { kind: "leave"; text: string };
type Content = Message | Question | ({ kind: "web" } & WebPage) | { kind: "popup"; popup: ReactElement };

type Options = {
  /**
   * For a message about a separate event, such as a transfer. The message is never merged with an equal message. A tap
   * outside doesn't close the message, because the player may still be tapping the previous screen.
   */
  separate?: boolean;
  ignoreOutsideTap?: boolean;
  /** Blurs the content behind the dialog. */
  blurred?: boolean;
  /** Called when the player wants to close the dialog. `false` keeps it open. */
  mayClose?: () => Promise<boolean>;
};

export type OpenDialog = Options & {
  number: number;
  content: Content;
  /** `false` while the dialog fades out. `ok` is then the player's answer. */
  open: boolean;
  ok?: boolean;
  answer: Promise<boolean>;
  settle: (ok: boolean) => void;
  /**
   * Finds the element that had the focus last. When the dialog opens, a busy form has already lost the focus, so
   * `document.activeElement` isn't enough.
   */
  findFocused: () => HTMLElement | undefined;
};

/** Everything that `DialogHost` shows over the page, the top one last. */
export const useDialogs = create<{ dialogs: OpenDialog[] }>()(() => ({ dialogs: [] }));

let dialogCount = 0;

/** Resolves when the dialog has closed: to `true` after a tap on its main button, otherwise to `false`. */
export const openDialog = (content: Content, options: Options = {}): Promise<boolean> => {
  let settle = (_ok: boolean) => {};
  const answer = new Promise<boolean>((resolve) => {
    settle = resolve;
  });
  const dialog = {
    ...options,
    number: ++dialogCount,
    content,
    open: true,
    answer,
    settle,
    findFocused: rememberFocus(),
  };
  useDialogs.setState(({ dialogs }) => ({ dialogs: [...dialogs, dialog] }));
  // Blocks taps immediately. A slow phone needs half a second to show the dialog, and the form below may already accept
  // taps again.
  blockTaps();
  return answer;
};

/**
 * Closes the dialog without calling `mayClose`. The first answer counts, because buttons still work during the
 * fade-out.
 */
export const closeWithoutAsking = ({ number }: OpenDialog, ok = false): void =>
  useDialogs.setState(({ dialogs }) => ({
    dialogs: dialogs.map((dialog) =>
      dialog.number === number && dialog.open ? { ...dialog, open: false, ok } : dialog,
    ),
  }));

export const closeDialog = async (dialog: OpenDialog, ok = false): Promise<void> => {
  if (!dialog.mayClose || (await dialog.mayClose())) closeWithoutAsking(dialog, ok);
};

/**
 * Removes a dialog after its fade-out, and then resolves the dialog's promise. If the caller opens another dialog next,
 * that dialog doesn't appear during the fade-out.
 */
export const removeDialog = ({ number, ok = false, settle }: OpenDialog): void => {
  useDialogs.setState(({ dialogs }) => ({ dialogs: dialogs.filter((dialog) => dialog.number !== number) }));
  settle(ok);
};

// Removes all dialogs, because they belong to the player whose session has ended.
onSessionEnd(() => {
  const { dialogs } = useDialogs.getState();
  useDialogs.setState({ dialogs: [] });
  for (const { settle } of dialogs) settle(false);
});

/**
 * Shows a message unless an equal one is already open, because double taps and requests that fail together would
 * otherwise repeat the message. `separate` messages are always shown.
 */
const showOnce = (message: Message | Question, options?: Options): Promise<boolean> => {
  const isSame = ({ open, content }: OpenDialog) =>
    open && content.kind === message.kind && JSON.stringify(content) === JSON.stringify(message);
  const same = options?.separate ? undefined : useDialogs.getState().dialogs.find(isSame);
  return same?.answer ?? openDialog(message, options);
};

/** Shows a message and translates its texts. Pass translation keys or the back office's unchanged messages. */
export const showDialog = async (message: Message, options?: Options): Promise<boolean> => {
  const ok = await showOnce(message, options);
  const asksForLogin = message.kind === "message" || message.kind === "warning";
  if (ok && asksForLogin && message.message.toLowerCase().includes("please login")) openAccountPanel();
  return ok;
};

/** For guests who tap something that needs a login. */
export const promptLogin = async (): Promise<void> => {
  await showDialog({ kind: "message", title: "Warning", message: "Please login to continue", button: "Ok" });
};

/** Asks the player before they leave something unfinished. Resolves to `true` only after "Yes". */
export const confirmLeave = async (text: string): Promise<boolean> => {
  await exitIframeFullscreen();
  return showOnce({ kind: "leave", text }, { ignoreOutsideTap: true });
};
