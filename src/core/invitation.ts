// A player's own link leads his friends to "/register?ref=CODE".

export const codeIn = (link: string): string | undefined =>
  new URLSearchParams(/\?[^#]*/.exec(link.trim())?.[0]).get("ref") || undefined;

export const isInvited = () => /^\/register\/?$/i.test(location.pathname);

/**
 * The code in the link that opened the client. It counts once: after a reload, or for whoever comes next, the client
 * begins at home.
 */
export const takeInvitation = (): string | undefined => {
  if (!isInvited()) return undefined;
  const code = codeIn(location.search);
  history.replaceState(history.state, "", "/");
  return code;
};
