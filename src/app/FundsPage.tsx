import { Fragment, useLayoutEffect, useRef } from "react";
import { Tabs, tabName } from "~/controls/Tabs";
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

/** A tab's content begins at its top, however far down the one before was scrolled. */
function ScrollToTop() {
  const mark = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => {
    mark.current?.closest("main")?.scrollTo({ top: 0 });
  }, []);
  return <span ref={mark} hidden />;
}

const tabNames = {
  Deposit: "MenuDeposit",
  Withdraw: "MenuWithdraw",
  Transfer: "MenuDirectTransfer",
  History: "MenuHistory",
} as const;
type Tab = keyof typeof tabNames;

/** The player's money: four tabs, each of which is a page with a key of its own. */
export function FundsPage() {
  const openKey = useOpenPageKey();
  const deposit = useDepositInfo();
  const wanted = isFundsKey(openKey) ? openKey : "Deposit";
  // The form for a first account stands under the tab "Deposit".
  const chosen = wanted === "RegisterBank" ? "Deposit" : wanted;

  const content = (key: FundsKey) => {
    const needsAccount = key === "Deposit" || key === "Withdraw";
    // Only a clear word of the site puts the form for an account first.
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
      <h1 className="visually-hidden">{t(tabNames[chosen])}</h1>
      <Tabs
        label={t("MenuFunds")}
        className={styles.tabs}
        tabs={(Object.keys(tabNames) as Tab[]).map((tab) => [tab, tabName(tabNames[tab])])}
        chosen={chosen}
        onChoose={goToPageKey}
      >
        {(key) => content(wanted === "RegisterBank" ? wanted : key)}
      </Tabs>
    </>
  );
}
