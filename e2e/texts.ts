import start from "../assets/locale/localization_en.json" with { type: "json" };
import pages from "../assets/locale/pages_en.json" with { type: "json" };

/** What the player reads in English, but for the guides. */
export const texts = { ...start, ...pages };
