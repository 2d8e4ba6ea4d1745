// Referral links lead to "/register?ref=CODE". The code stays in the URL until the player edits the code or is logged
// in. The code is therefore kept if the phone discards the page, or if a messenger passes the URL on to the browser.

export const referralCodeIn = (link: string): string | undefined =>
  new URLSearchParams(/\?[^#]*/.exec(link.trim())?.[0]).get("ref") || undefined;

export const isRegistrationUrl = () => /^\/register\/?$/i.test(location.pathname);

export const referralCodeInUrl = () => (isRegistrationUrl() ? referralCodeIn(location.search) : undefined);

const replaceUrl = (url: string) => history.replaceState(history.state, "", url);

export const removeReferralCodeFromUrl = () => replaceUrl(location.pathname);

/** Removes "/register" from the URL, so that the next start opens the home page. */
export const clearRegistrationUrl = () => {
  if (isRegistrationUrl()) replaceUrl("/");
};
