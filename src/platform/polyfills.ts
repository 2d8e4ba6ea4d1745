/*
 * What Chrome 111 or Safari 16.4 lack and the client or its libraries use, as newer browsers have it. Loaded first.
 */

URL.canParse ??= (address, base) => {
  try {
    return Boolean(new URL(address, base));
  } catch {
    return false;
  }
};

/** Without its options, which nobody here uses. */
Element.prototype.checkVisibility ??= function (this: Element) {
  return this.getClientRects().length > 0;
};
