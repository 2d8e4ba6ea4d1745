// Tabs weigh as much as all other sections together: they come only to the templates that have some.
export { GameBrowser } from "./GameBrowser";
export { GameTabs } from "./GameTabs";
export { TopPlayerPanel } from "./TopPlayerPanel";
export { TransactionTabs } from "./TransactionTabs";
