// Tabs weigh as much as all other sections together: they come only to the templates that have some.
export { GameBrowser } from "./games/GameBrowser";
export { GameTabs } from "./games/GameTabs";
export { TopPlayerPanel } from "./moves/TopPlayerPanel";
export { TransactionTabs } from "./moves/TransactionTabs";
