import { isAndroidApp } from "./device";

const schemes = /^(https?|mailto|tel|skype|viber|zalo|whatsapp|line|tg|market):$/;

/** Returns the normalised URL, or `undefined` if it is invalid or its scheme isn't allowed. */
export function toOpenableUrl(url: string): string | undefined {
  const target = parseUrl(url);
  if (!target || !schemes.test(target.protocol)) return undefined;
  // Loads Android packages from other servers over HTTPS, because an attacker could replace them on plain HTTP.
  const isForeign = target.origin !== location.origin;
  if (isForeign && target.protocol === "http:" && /\.apk$/i.test(target.pathname)) target.protocol = "https:";
  return target.href;
}

/** Names and values of form fields that are sent to a page. */
export type Fields = [name: string, value: string][];

/**
 * Posts fields from a window. The response replaces the window's page, or is shown in its iframe with the name `frame`.
 * The form is created here, because a form from someone else's HTML could contain scripts.
 */
export const postForm = ({ document }: Window, url: string, fields: Fields, frame = "") => {
  const form = document.createElement("form");
  Object.assign(form, { method: "post", action: url, acceptCharset: "utf-8", target: frame });
  for (const [name, value] of fields)
    form.append(Object.assign(document.createElement("input"), { type: "hidden", name, value }));
  document.body.append(form);
  // A field named "submit" would hide the form's own `submit` method.
  HTMLFormElement.prototype.submit.call(form);
  form.remove();
};

type OpenOptions = {
  /** Loads the URL in place of the client if no new tab can be opened, for example in a messenger's in-app browser. */
  fallbackToSameTab?: boolean;
  /** Sent by POST. Only supported in a browser, for http(s) URLs. */
  fields?: Fields;
};

/**
 * Messengers' in-app browsers on iPhones open new windows in place of the client and lose posted fields. Their user
 * agent has no `Safari/`. A client on the home screen has no `Safari/` either, but it needs a new window, because the
 * player couldn't return to the client otherwise.
 */
const isMessengerBrowser = () =>
  /iPhone(?!.*Safari\/)/.test(navigator.userAgent) && !matchMedia("(display-mode: standalone)").matches;

/**
 * Opens a URL outside the client. Returns `false` if the URL isn't allowed, the new tab was blocked, or no app can open
 * the URL.
 */
export async function openUrl(
  url: string,
  { fallbackToSameTab = false, fields }: OpenOptions = {},
): Promise<boolean> {
  const target = toOpenableUrl(url);
  if (!target) return false;
  if (isAndroidApp) {
    const { AppLauncher } = await import("@capacitor/app-launcher");
    return (await AppLauncher.openUrl({ url: target })).completed;
  }
  if (!/^https?:/.test(target)) {
    // A page can't find out whether an app has opened the link.
    location.href = target;
    return true;
  }
  // With "noopener", `window.open` doesn't return whether the tab was opened, so `opener` is removed afterwards.
  const tab = fields && isMessengerBrowser() ? null : window.open(fields ? "" : target, "_blank");
  if (tab) tab.opener = null;
  if (!tab && !fallbackToSameTab) return false;
  if (fields) postForm(tab ?? window, target, fields);
  else if (!tab) location.href = target;
  return true;
}

/**
 * Opens the URL in a browser tab on top of the app, in case `openUrl` finds no app for it. Returns `false` on errors
 * and in a browser.
 */
export async function openBrowserTab(url: string): Promise<boolean> {
  if (!isAndroidApp) return false;
  try {
    const { Browser } = await import("@capacitor/browser");
    await Browser.open({ url });
    return true;
  } catch {
    return false;
  }
}

function parseUrl(url: string): URL | undefined {
  try {
    return new URL(url);
  } catch {
    return undefined;
  }
}

/** Returns `false` if the text couldn't be copied. */
export async function copyText(text: string): Promise<boolean> {
  try {
    if (isAndroidApp) {
      const { Clipboard } = await import("@capacitor/clipboard");
      await Clipboard.write({ string: text });
    } else await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyWithTextarea(text);
  }
}

/**
 * For pages on plain HTTP, which have no clipboard API, and for messengers' in-app browsers, which block it.
 * `HtmlFrame` copies this function's source code into documents, so it must not use anything defined outside of it.
 */
export function copyWithTextarea(text: string): boolean {
  const field = document.createElement("textarea");
  field.value = text;
  field.readOnly = true;
  field.style.cssText = "position:fixed;opacity:0";
  // Adds the field next to the focused element, because a field outside of an open dialog couldn't get the focus.
  const focused = document.activeElement as HTMLElement | null;
  (focused?.parentElement ?? document.body).append(field);
  field.select();
  const copied = document.execCommand("copy");
  field.remove();
  focused?.focus();
  return copied;
}
