// A player's own link leads his friends to "/register?ref=CODE". The address keeps the code until somebody is in: a phone
// may throw the page away, and a messenger hands it on to the browser.

export const referralCodeIn = (link: string): string | undefined =>
  new URLSearchParams(/\?[^#]*/.exec(link.trim())?.[0]).get("ref") || undefined;

export const isInvited = () => /^\/register\/?$/i.test(location.pathname);

export const referralCodeInUrl = () => (isInvited() ? referralCodeIn(location.search) : undefined);

const leadTo = (address: string) => history.replaceState(history.state, "", address);

export const removeReferralCodeFromUrl = () => leadTo(location.pathname);

/** A player who is logged in needs no account: he, and whoever comes next, begins at home. */
export const forgetInvitation = () => {
  if (isInvited()) leadTo("/");
};
