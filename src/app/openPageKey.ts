import { createContext, use } from "react";
import type { PageKey } from "~/core/pages";

/**
 * Current key of the page that contains the component. Unlike `pageKey` in the navigation state, it doesn't change when
 * another page opens.
 */
export const OpenPageKey = createContext<PageKey>("Home");
export const useOpenPageKey = () => use(OpenPageKey);
