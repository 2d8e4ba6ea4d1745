import DOMPurify from "dompurify";

/** Sanitises an HTML fragment: removes scripts, form fields, and elements that could cover the page. */
export const cleanHtml = (html: string): DocumentFragment | null => {
  const fragment = DOMPurify.sanitize(html, {
    USE_PROFILES: { html: true },
    ADD_TAGS: ["iframe"],
    FORBID_TAGS: ["button", "dialog", "form", "input", "option", "select", "textarea"],
    // Removes pop-overs, because browsers show them above everything else.
    FORBID_ATTR: ["autoplay", "command", "commandfor", "popover", "popovertarget", "popovertargetaction"],
    // Keeps links with unknown schemes, because `openExternal` checks the scheme when the link is opened.
    ALLOW_UNKNOWN_PROTOCOLS: true,
    // Keeps a stylesheet at the beginning, which would be lost by default.
    FORCE_BODY: true,
    RETURN_DOM_FRAGMENT: true,
  });
  // Embedded videos and maps are replaced by a link.
  for (const embed of fragment?.querySelectorAll("iframe") ?? []) {
    const url = embed.getAttribute("src");
    const link = document.createElement("a");
    link.setAttribute("href", url ?? "");
    link.textContent = url?.replace(/^(https?:)?\/\//, "") ?? "";
    embed.replaceWith(link);
  }
  // Adds controls, because `autoplay` has been removed and the player has to start the media.
  for (const media of fragment?.querySelectorAll("video, audio") ?? []) media.setAttribute("controls", "");
  return fragment;
};
