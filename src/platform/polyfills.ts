/* Polyfills for Chrome 111 and Safari 16.4, needed by the client or its libraries. They are loaded first. */

URL.canParse ??= (url, base) => {
  try {
    return Boolean(new URL(url, base));
  } catch {
    return false;
  }
};

/** Ignores the method's options, because the client doesn't use them. */
Element.prototype.checkVisibility ??= function (this: Element) {
  return this.getClientRects().length > 0;
};
