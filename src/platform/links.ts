import { isAndroidApp } from "./device";

const schemes = /^(https?|mailto|tel|skype|viber|zalo|whatsapp|line|tg|market):$/;

/** The address as a link may carry it; nothing when it is of a kind that isn't opened. */
export function openable(address: string): string | undefined {
  const target = parse(address);
  if (!target || !schemes.test(target.protocol)) return undefined;
  // A package that comes over an open line could be anybody's.
  const isForeign = target.origin !== location.origin;
  if (isForeign && target.protocol === "http:" && /\.apk$/i.test(target.pathname)) target.protocol = "https:";
  return target.href;
}

/** Names and values that a page is opened with. */
export type Fields = [name: string, value: string][];

/**
 * Posts fields from a window, which then shows the answer, or its frame of that name does. A form written by others could
 * bring scripts along.
 */
export const post = ({ document }: Window, address: string, fields: Fields, frame = "") => {
  const form = document.createElement("form");
  Object.assign(form, { method: "post", action: address, acceptCharset: "utf-8", target: frame });
  for (const [name, value] of fields)
    form.append(Object.assign(document.createElement("input"), { type: "hidden", name, value }));
  document.body.append(form);
  // A field named "submit" would hide the form's own method.
  HTMLFormElement.prototype.submit.call(form);
  form.remove();
};

type Opening = {
  /** For a tap. Where it gets no new window, as in the browsers of messengers, the address takes the client's place. */
  fallbackToSameTab?: boolean;
  /** Only in a browser, and for a web address. */
  fields?: Fields;
};

/**
 * Browsers of messengers on iPhones load a new window in the client's place, and lose what is posted from there. They don't
 * call themselves Safari. Nor does a client on the home screen, but from there is no way back.
 */
const isMessengerBrowser = () =>
  /iPhone(?!.*Safari\/)/.test(navigator.userAgent) && !matchMedia("(display-mode: standalone)").matches;

/** Opens an address outside the client. False: refused, blocked, or nothing on the device takes it. */
export async function openAddress(
  address: string,
  { fallbackToSameTab = false, fields }: Opening = {},
): Promise<boolean> {
  const target = openable(address);
  if (!target) return false;
  if (isAndroidApp) {
    const { AppLauncher } = await import("@capacitor/app-launcher");
    return (await AppLauncher.openUrl({ url: target })).completed;
  }
  if (!/^https?:/.test(target)) {
    // Nobody tells a page whether an app took it.
    location.href = target;
    return true;
  }
  // With "noopener" the browser never says whether it opened a tab, so the way back is cut by hand.
  const tab = fields && isMessengerBrowser() ? null : window.open(fields ? "" : target, "_blank");
  if (tab) tab.opener = null;
  if (!tab && !fallbackToSameTab) return false;
  if (fields) post(tab ?? window, target, fields);
  else if (!tab) location.href = target;
  return true;
}

/** The system's browser tab, for a device without a browser app that takes addresses. False: not here. */
export async function openBrowserTab(address: string): Promise<boolean> {
  if (!isAndroidApp) return false;
  try {
    const { Browser } = await import("@capacitor/browser");
    await Browser.open({ url: address });
    return true;
  } catch {
    return false;
  }
}

function parse(address: string): URL | undefined {
  try {
    return new URL(address);
  } catch {
    return undefined;
  }
}

/** False: the text did not reach the clipboard. */
export async function copyText(text: string): Promise<boolean> {
  try {
    if (isAndroidApp) {
      const { Clipboard } = await import("@capacitor/clipboard");
      await Clipboard.write({ string: text });
    } else await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyByField(text);
  }
}

/**
 * Pages served over plain http have no clipboard of their own, and browsers of messengers refuse it. Documents in a frame
 * get this function as it stands: it uses nothing from around it.
 */
export function copyByField(text: string): boolean {
  const field = document.createElement("textarea");
  field.value = text;
  field.readOnly = true;
  field.style.cssText = "position:fixed;opacity:0";
  // Inside an open dialog: outside it the field could not take the focus.
  const focused = document.activeElement as HTMLElement | null;
  (focused?.parentElement ?? document.body).append(field);
  field.select();
  const copied = document.execCommand("copy");
  field.remove();
  focused?.focus();
  return copied;
}
