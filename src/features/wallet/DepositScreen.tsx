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
import type { ChosenGateway } from "./gateway/useGatewayOrder";
import { MoneyNotice } from "./MoneyNotice";
import { ManualDeposit } from "./manual/ManualDeposit";
import { PendingDeposit } from "./PendingDeposit";

let greetedVisit: number | undefined;

/** Greets once for each visit to the page, not each time that this tab is opened. */
const greet = (popup: PopupBanner) => {
  const visit = useNavigationState.getState().pageHistory.at(-1)?.visit;
  if (visit === greetedVisit) return;
  greetedVisit = visit;
  showBannerPopup(popup, (link) => (link.includes("promotion") ? goToPageKey("Promo") : followLink(link)));
};

/** All ways to pay in, and the form of the one that was chosen. */
export function DepositScreen() {
  const info = useDepositInfo();
  return <QueryContent query={info}>{(data) => <Deposits info={data} />}</QueryContent>;
}

/** Where the player has gone from the cards. */
type Place = { channel: DepositChannel; account: AccountOption } | ChosenGateway;

function Deposits({ info }: { info: DepositInfo }) {
  const { popup, notice, accounts } = info;
  const [place, setPlace] = useState<Place>();
  const toCards = () => setPlace(undefined);
  useBackKey(place !== undefined, toCards);

  // The greeting waits while a dialog, a menu or a form is open.
  const menuOpen = useNavigationState((s) => s.openMenu !== undefined);
  const quiet = useDialogs((s) => s.dialogs.length === 0) && !menuOpen && !place;
  useEffect(() => {
    if (!popup || !quiet) return;
    let waiting = true;
    preloadBannerPopup(popup).then(
      () => waiting && greet(popup),
      () => {},
    );
    return () => {
      waiting = false;
    };
  }, [popup, quiet]);

  // Whoever leaves the page finds the cards when he comes back.
  useEffect(() => () => setPlace(undefined), []);

  return (
    <div className={styles.screen}>
      {place && "account" in place && (
        <ManualDeposit
          key={`${place.channel} ${place.account.id}`}
          channel={place.channel}
          first={place.account.id}
          accounts={accounts[place.channel]}
          onBack={toCards}
        />
      )}
      {place && "gateway" in place && (
        <DepositFormView>
          <GatewayDeposit {...place} onBack={toCards} />
        </DepositFormView>
      )}
      <div className={styles.cards}>
        <PendingDeposit />
        <DepositCards
          info={info}
          onAccount={(channel, account) => setPlace({ channel, account })}
          onGateway={setPlace}
        />
      </div>
      <MoneyNotice html={notice} />
    </div>
  );
}
