import { Fragment, useLayoutEffect, useRef } from "react";
import { Tabs, tabLabel } from "~/controls/Tabs";
import { goToPageKey } from "~/core/goToPageKey";
import { t } from "~/core/texts/texts";
import { useDepositInfo } from "~/money/depositInfo";
import styles from "./FundsPage.module.css";
import { useOpenPageKey } from "./openPageKey";
import { preloadWhenIdle } from "./preloadWhenIdle";
import { Screen, screenOf } from "./Screen";

const screens = {
  Deposit: screenOf(() => import("~/features/wallet/DepositScreen"), "DepositScreen"),
  Withdraw: screenOf(() => import("~/features/wallet/withdraw/WithdrawScreen"), "WithdrawScreen"),
  Transfer: screenOf(() => import("~/features/history/LastTransfers"), "LastTransfers"),
  History: screenOf(() => import("~/features/history/StatementPage"), "StatementPage"),
  RegisterBank: screenOf(() => import("~/features/wallet/RegisterBank"), "RegisterBank"),
};
type FundsKey = keyof typeof screens;
void preloadWhenIdle(screens.Deposit, screens.Withdraw, screens.History);

const isFundsKey = (key: string): key is FundsKey => Object.hasOwn(screens, key);

/** Scrolls to the top when a tab opens, because all tabs share the scroll position of the page. */
function ScrollToTop() {
  const marker = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => {
    marker.current?.closest("main")?.scrollTo({ top: 0 });
  }, []);
  return <span ref={marker} hidden />;
}

const tabNames = {
  Deposit: "MenuDeposit",
  Withdraw: "MenuWithdraw",
  Transfer: "MenuDirectTransfer",
  History: "MenuHistory",
} as const;
type Tab = keyof typeof tabNames;

/** Deposit, withdrawal, transfers and history as four tabs. Each tab has its own page key. */
export function FundsPage() {
  const openKey = useOpenPageKey();
  const deposit = useDepositInfo();
  const requestedKey = isFundsKey(openKey) ? openKey : "Deposit";
  // The form for the first bank account is shown in the tab "Deposit".
  const chosenTab = requestedKey === "RegisterBank" ? "Deposit" : requestedKey;

  const renderTab = (key: FundsKey) => {
    const needsAccount = key === "Deposit" || key === "Withdraw";
    // Shows the account form instead if the back office requires an account. Until that is known, the requested form is
    // shown.
    const screen = needsAccount && deposit.data?.accountMissing ? "RegisterBank" : key;
    return (
      <Fragment key={screen}>
        <ScrollToTop />
        <Screen screen={screens[screen]} />
      </Fragment>
    );
  };

  return (
    <>
      <h1 className="visually-hidden">{t(tabNames[chosenTab])}</h1>
      <Tabs
        label={t("MenuFunds")}
        className={styles.tabs}
        tabs={(Object.keys(tabNames) as Tab[]).map((tab) => [tab, tabLabel(tabNames[tab])])}
        chosen={chosenTab}
        onChoose={goToPageKey}
      >
        {(key) => renderTab(requestedKey === "RegisterBank" ? requestedKey : key)}
      </Tabs>
    </>
  );
}
