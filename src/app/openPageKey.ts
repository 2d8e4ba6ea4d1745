import { createContext, use } from "react";

/** Under which of its keys a page stands open, also while another lies over it. */
export const OpenPageKey = createContext("Home");
export const useOpenPageKey = () => use(OpenPageKey);
