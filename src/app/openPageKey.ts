import { createContext, use } from "react";
import type { PageKey } from "~/core/pages";

/** Under which of its keys a page stands open, also while another lies over it. */
export const OpenPageKey = createContext<PageKey>("Home");
export const useOpenPageKey = () => use(OpenPageKey);
