import type { ReactElement } from "react";
import { create } from "zustand";
import { openAccountPanel } from "~/core/goToPageKey";
import { onSessionEnd } from "~/core/session";
import type { Fields } from "~/platform/links";
import { exitIframeFullscreen } from "~/platform/screen";
import { rememberFocus } from "../focusPlace";
import { blockTaps } from "../tapGuard";

export type Message = {
  /** "warning", "success", "action", "confirm" and "list" have a title of their own, "plain" has none. */
  kind: "message" | "warning" | "error" | "success" | "action" | "confirm" | "list" | "plain";
  title?: string;
  message: string;
  /** Only the kinds "message", "error" and "success" take another than "Ok". */
  button?: string;
  rows?: string[];
};

export type WebPage = {
  /** Where the page lies. Without it `html` is shown. */
  address?: string;
  /** A document that came whole. */
  html?: string;
  /** Sent to the address by POST. */
  fields?: Fields;
  /** Whether the frame ends at a page of the client's own server. Absent: the address decides. */
  isOwn?: boolean;
  name: string;
  /** The page may make itself heard, ask the player and keep his phone awake. */
  game?: boolean;
  /** The page may cover what lies around it, the way out too. */
  fullscreen?: boolean;
  /** Whether the frame closes by itself at this page. */
  isExitPage?: (address: string) => boolean;
  /** For an address that is good for one look: gets a new one and opens it in a tab. False: it got none. */
  openInNewTab?: () => Promise<boolean>;
  /** Called when the page led back to the site before it had loaded. */
  onRedirectedBack?: () => void;
};

type Question = { kind: "leave"; text: string };
type Content = Message | Question | ({ kind: "web" } & WebPage) | { kind: "popup"; popup: ReactElement };

type Options = {
  /**
   * Tells of an event of its own, such as money that has moved. It is never merged with an equal message, and no tap
   * beside it closes it: that may be the last of several impatient ones.
   */
  separate?: boolean;
  /** A tap beside it does nothing. */
  ignoreOutsideTap?: boolean;
  /** What lies behind it loses its outlines. */
  blurred?: boolean;
  /** Asked whenever the player wants to close it. */
  mayClose?: () => Promise<boolean>;
};

export type OpenDialog = Options & {
  number: number;
  content: Content;
  /** False while it fades away, with its answer. */
  open: boolean;
  ok?: boolean;
  answer: Promise<boolean>;
  settle: (ok: boolean) => void;
  /** Finds what had the focus when the dialog was asked for. By the time it opens, a busy form has lost the focus. */
  findFocused: () => HTMLElement | undefined;
};

/** Everything that `DialogHost` draws over the page, the top one last. */
export const useDialogs = create<{ dialogs: OpenDialog[] }>()(() => ({ dialogs: [] }));

let asked = 0;

/** Resolves when it closes, however that came: true after its main button. */
export const openDialog = (content: Content, options: Options = {}): Promise<boolean> => {
  let settle = (_ok: boolean) => {};
  const answer = new Promise<boolean>((resolve) => {
    settle = resolve;
  });
  const dialog = {
    ...options,
    number: ++asked,
    content,
    open: true,
    answer,
    settle,
    findFocused: rememberFocus(),
  };
  useDialogs.setState(({ dialogs }) => ({ dialogs: [...dialogs, dialog] }));
  // It is drawn a moment later, on a slow phone half a second. By then the form beneath may be free again.
  blockTaps();
  return answer;
};

/** Closes it, whatever goes on in it. The first answer counts: while it fades, its buttons can still be tapped. */
export const closeWithoutAsking = ({ number }: OpenDialog, ok = false): void =>
  useDialogs.setState(({ dialogs }) => ({
    dialogs: dialogs.map((dialog) =>
      dialog.number === number && dialog.open ? { ...dialog, open: false, ok } : dialog,
    ),
  }));

export const closeDialog = async (dialog: OpenDialog, ok = false): Promise<void> => {
  if (!dialog.mayClose || (await dialog.mayClose())) closeWithoutAsking(dialog, ok);
};

/** The dialog is gone, and the focus back in its place. Only now it answers, for that may open the next one. */
export const forgetDialog = ({ number, ok = false, settle }: OpenDialog): void => {
  useDialogs.setState(({ dialogs }) => ({ dialogs: dialogs.filter((dialog) => dialog.number !== number) }));
  settle(ok);
};

// What lies open belongs to the player who is gone.
onSessionEnd(() => {
  const { dialogs } = useDialogs.getState();
  useDialogs.setState({ dialogs: [] });
  for (const { settle } of dialogs) settle(false);
});

/** Quick taps, and requests that fail together, would say the same several times over: it is said once. */
const say = (words: Message | Question, options?: Options): Promise<boolean> => {
  const isSame = ({ open, content }: OpenDialog) =>
    open && content.kind === words.kind && JSON.stringify(content) === JSON.stringify(words);
  const same = options?.separate ? undefined : useDialogs.getState().dialogs.find(isSame);
  return same?.answer ?? openDialog(words, options);
};

/** Texts are keys or the back office's words: the dialog itself looks them up, once. */
export const showDialog = async (message: Message, options?: Options): Promise<boolean> => {
  const ok = await say(message, options);
  const asksForLogin = message.kind === "message" || message.kind === "warning";
  if (ok && asksForLogin && message.message.toLowerCase().includes("please login")) openAccountPanel();
  return ok;
};

/** For visitors who tap what only players can do. */
export const askLogin = async (): Promise<void> => {
  await showDialog({ kind: "message", title: "Warning", message: "Please login to continue", button: "Ok" });
};

/** Before something under way is left. Only "Yes" means yes. */
export const confirmLeave = async (text: string): Promise<boolean> => {
  await exitIframeFullscreen();
  return say({ kind: "leave", text }, { ignoreOutsideTap: true });
};
