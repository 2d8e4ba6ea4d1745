/*
 * Shows the latest withdrawals and deposits of players in two tabs, each with a ticker of rows.
 * Tabs without data are left out, and the tab on display is worked out anew in each render from
 * the player's choice and the data at hand. The panel renders nothing if both lists are empty.
 */
import { useState } from "react";
import { MdMilitaryTech } from "react-icons/md";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { Tabs } from "~/controls/Tabs";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import type { TransactionSource } from "../homeLayouts";
import type { HomeView } from "../homeView";
import { Ticker } from "./Ticker";
import styles from "./TopPlayerPanel.module.css";
import { formatTransactionAmount, shortenTimestamp } from "./transactionTexts";

/**
 * The first item of each pair is both the ID of the tab and the name of the list in the home view.
 * The order also decides which tab steps in when the requested one has no data.
 */
const tabs = [
  ["lastWithdrawals", "Last Winner"],
  ["lastDeposits", "Last Deposit"],
] as const;

const pictureUrl = (file: string) => staticFile("/assets/imgs/corvun_imgs/", file);

export function TopPlayerPanel({ view }: { view: HomeView }) {
  const tabsWithData = tabs.filter(([source]) => view[source].length > 0);
  // Holds the request, not the tab on display, so the request survives while its list is empty and
  // counts again once the list has entries.
  const [requestedTab, setRequestedTab] = useState<TransactionSource>("lastWithdrawals");
  // If there are only deposits, the initial "lastWithdrawals" isn't found and the deposits are
  // shown.
  const chosen = tabsWithData.find(([source]) => source === requestedTab) ?? tabsWithData[0];
  // Has to stay below `useState`, because React needs the same hooks in each render.
  if (!chosen) return null;
  const [shown] = chosen;
  return (
    <section className={styles.panel}>
      <h2 className={styles.heading}>
        <NetworkPicture url={pictureUrl("trophy.png")} alt="" width={40} height={40} fallback={<span />} />
        <span>{t("Top Player")}</span>
      </h2>
      <Tabs
        tabs={tabsWithData.map(([source, name]) => [
          source,
          <span key={source} className={source === shown ? "outlined-text" : "readable"}>
            {t(name)}
          </span>,
        ])}
        chosen={shown}
        onChoose={setRequestedTab}
        label={t("Top Player")}
        className={styles.tabs}
      >
        {(source) => (
          <Ticker label={t("Top Player")} rows={4} rowHeight={69}>
            {view[source].map(({ id, holder, at, amount }) => (
              <div key={id} className={styles.row}>
                <MdMilitaryTech className={styles.medal} aria-hidden="true" />
                <NetworkPicture className={styles.avatar} url={pictureUrl("profile.png")} alt="" />
                <span className={styles.who}>
                  {holder && <b className="one-line">{holder}</b>}
                  {at && <time>{shortenTimestamp(at)}</time>}
                </span>
                {amount !== undefined && (
                  <span className={styles.amount}>{formatTransactionAmount(amount)}</span>
                )}
              </div>
            ))}
          </Ticker>
        )}
      </Tabs>
    </section>
  );
}
