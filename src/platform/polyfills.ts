/* Polyfills for Chrome 111 and Safari 16.4, needed by the client or its libraries. They are loaded first. */

URL.canParse ??= (url, base) => {
  try {
    return Boolean(new URL(url, base));
  } catch {
    return false;
  }
};

/** The options aren't supported, because they aren't used. */
Element.prototype.checkVisibility ??= function (this: Element) {
  return this.getClientRects().length > 0;
};
