import DOMPurify from "dompurify";

/** A fragment without anything that runs, asks for input, or climbs over the page. */
export const cleanHtml = (html: string): DocumentFragment | null => {
  const fragment = DOMPurify.sanitize(html, {
    USE_PROFILES: { html: true },
    ADD_TAGS: ["iframe"],
    FORBID_TAGS: ["button", "dialog", "form", "input", "option", "select", "textarea"],
    // Pop-overs lie above everything, whatever holds the rest of the fragment in its place.
    FORBID_ATTR: ["autoplay", "command", "commandfor", "popover", "popovertarget", "popovertargetaction"],
    // Links open through `openExternal`, which knows what may be opened.
    ALLOW_UNKNOWN_PROTOCOLS: true,
    // Without this a style sheet at the beginning would get lost.
    FORCE_BODY: true,
    RETURN_DOM_FRAGMENT: true,
  });
  // An embedded film or map can't stay, but its address does.
  for (const player of fragment?.querySelectorAll("iframe") ?? []) {
    const address = player.getAttribute("src");
    const link = document.createElement("a");
    link.setAttribute("href", address ?? "");
    link.textContent = address?.replace(/^(https?:)?\/\//, "") ?? "";
    player.replaceWith(link);
  }
  // Without controls nobody could start the film: what starts it by itself has been taken out.
  for (const film of fragment?.querySelectorAll("video, audio") ?? []) film.setAttribute("controls", "");
  return fragment;
};
