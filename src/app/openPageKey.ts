import { createContext, use } from "react";
import type { PageKey } from "~/core/pages";

/** The key by which the surrounding page was opened. It doesn't change while another page is shown. */
export const OpenPageKey = createContext<PageKey>("Home");
export const useOpenPageKey = () => use(OpenPageKey);
