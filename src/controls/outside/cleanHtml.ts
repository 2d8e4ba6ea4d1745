import DOMPurify from "dompurify";

/** A fragment without anything that runs, asks for input, or climbs over the page. */
export const cleanHtml = (html: string): DocumentFragment | null =>
  DOMPurify.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ["button", "dialog", "form", "input", "option", "select", "textarea"],
    // Pop-overs lie above everything, whatever holds the rest of the fragment in its place.
    FORBID_ATTR: ["autoplay", "command", "commandfor", "popover", "popovertarget", "popovertargetaction"],
    // Links open through `openExternal`, which knows what may be opened.
    ALLOW_UNKNOWN_PROTOCOLS: true,
    // Without it a style sheet at the beginning would get lost.
    FORCE_BODY: true,
    RETURN_DOM_FRAGMENT: true,
  });
