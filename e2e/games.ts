import type { Page } from "playwright-core";
import { texts } from "./texts.ts";

/** Opens a game category and waits for its heading, because the previous page may contain games with the same names. */
export const openCategory = async (page: Page, name: string) => {
  await page.getByRole("navigation", { name: texts.MenuGames }).getByRole("button", { name }).tap();
  await page.getByRole("heading", { name }).waitFor();
};

export const getGameButton = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

export const getGameFrame = (page: Page, name: string) => page.frameLocator(`iframe[title="${name}"]`);
