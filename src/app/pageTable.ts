import { type PageKey, pageKeys } from "~/core/pages";
import { type LazyScreen, screenOf } from "./Screen";

/** What each page shows, by its first key. Pages that aren't named here say that they come soon. */
const pageTable: Partial<Record<PageKey, LazyScreen>> = {
  Home: screenOf(() => import("./StandInHome"), "StandInHome"),
  webviewScreenPath: screenOf(() => import("./CustomMenuPage"), "CustomMenuPage"),
};

export const pageScreen = (page: number): LazyScreen | undefined => {
  const key = pageKeys[page]?.[0];
  return key && pageTable[key];
};
