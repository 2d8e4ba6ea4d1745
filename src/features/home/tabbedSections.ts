// Loaded separately, because only some templates have tabs, and their code is large.
export { GameBrowser } from "./games/GameBrowser";
export { GameTabs } from "./games/GameTabs";
export { TopPlayerPanel } from "./latestTransactions/TopPlayerPanel";
export { TransactionTabs } from "./latestTransactions/TransactionTabs";
