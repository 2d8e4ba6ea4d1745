/*
 * Draws the deposit page: the method cards, a pending deposit, the site's notice and, once a
 * method is chosen, its form. `chosenMethod` decides what is open: a card sets it, and going back
 * or leaving the page clears it. The cards stay mounted while a form is shown. The welcome pop-up
 * depends on the same state, because it may not cover a form.
 */
import { useEffect, useState } from "react";
import { useDialogs } from "~/controls/dialogs/dialogs";
import { preloadBannerPopup, showBannerPopup } from "~/controls/dialogs/showBannerPopup";
import { useBackKey } from "~/controls/layers";
import { followLink } from "~/controls/outside/followLink";
import { QueryContent } from "~/controls/QueryContent";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import type { PopupBanner } from "~/core/records/popup";
import { type DepositInfo, useDepositInfo } from "~/money/depositInfo";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import { DepositCards } from "./DepositCards";
import { DepositFormView } from "./DepositFormView";
import styles from "./DepositScreen.module.css";
import { GatewayDeposit } from "./gateway/GatewayDeposit";
import type { ChosenGateway } from "./gateway/useGatewayDepositFields";
import { MoneyNotice } from "./MoneyNotice";
import { ManualDeposit } from "./manual/ManualDeposit";
import { PendingDeposit } from "./PendingDeposit";

/**
 * Kept outside the components, so that it survives when the tab is unmounted.
 */
let lastPopupVisit: number | undefined;

/** Shows the pop-up once per visit to the page, not each time this tab opens. */
const showWelcomePopup = (popup: PopupBanner) => {
  const visit = useNavigationState.getState().pageHistory.at(-1)?.visit;
  if (visit === lastPopupVisit) return;
  // Has to be stored. Closing the pop-up makes `canShowPopup` true again and reruns the effect,
  // which would otherwise open it once more.
  lastPopupVisit = visit;
  showBannerPopup(popup, (link) => (link.includes("promotion") ? goToPageKey("Promo") : followLink(link)));
};

/** Shows all deposit methods and the form of the chosen one. */
export function DepositScreen() {
  const info = useDepositInfo();
  return <QueryContent query={info}>{(data) => <Deposits info={data} />}</QueryContent>;
}

/**
 * Rendering tells the two kinds apart by the key `account` or `gateway`, so a value must not have
 * both.
 */
type ChosenMethod = { channel: DepositChannel; account: AccountOption } | ChosenGateway;

function Deposits({ info }: { info: DepositInfo }) {
  const { popup, notice, accounts } = info;
  const [chosenMethod, setChosenMethod] = useState<ChosenMethod>();
  const showCards = () => setChosenMethod(undefined);
  useBackKey(chosenMethod !== undefined, showCards);

  // The pop-up waits until no dialog, menu or form is open.
  const menuOpen = useNavigationState((s) => s.openMenu !== undefined);
  const canShowPopup = useDialogs((s) => s.dialogs.length === 0) && !menuOpen && !chosenMethod;
  useEffect(() => {
    if (!popup || !canShowPopup) return;
    // The image can finish loading after a form, menu or dialog has opened. The cleanup has then
    // set this to `false`, and the pop-up waits for the next run.
    let isActive = true;
    preloadBannerPopup(popup).then(
      () => isActive && showWelcomePopup(popup),
      () => {},
    );
    return () => {
      isActive = false;
    };
  }, [popup, canShowPopup]);

  // Returns to the cards when the player leaves the page. The page stays mounted, but React runs this cleanup.
  useEffect(() => () => setChosenMethod(undefined), []);

  // The key of `ManualDeposit` joins channel and account id, so another choice mounts a new form
  // instead of reusing the old state.
  return (
    <div className={styles.screen}>
      {chosenMethod && "account" in chosenMethod && (
        <ManualDeposit
          key={`${chosenMethod.channel} ${chosenMethod.account.id}`}
          channel={chosenMethod.channel}
          initialAccountId={chosenMethod.account.id}
          accounts={accounts[chosenMethod.channel]}
          onBack={showCards}
        />
      )}
      {chosenMethod && "gateway" in chosenMethod && (
        <DepositFormView>
          <GatewayDeposit {...chosenMethod} onBack={showCards} />
        </DepositFormView>
      )}
      <div className={styles.cards}>
        <PendingDeposit />
        <DepositCards
          info={info}
          onAccount={(channel, account) => setChosenMethod({ channel, account })}
          onGateway={setChosenMethod}
        />
      </div>
      <MoneyNotice html={notice} />
    </div>
  );
}
