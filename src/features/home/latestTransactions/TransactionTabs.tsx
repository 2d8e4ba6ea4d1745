/*
 * Shows the latest deposits and withdrawals in tabs, each with a carousel of pages. Only lists
 * with entries get a tab, and a requested tab without data gives way to the first one that has
 * some. The chosen list is cut into pages of two cards, and a card leaves out whatever its
 * transaction lacks.
 */
import { type CSSProperties, useState } from "react";
import { Carousel } from "~/controls/Carousel";
import { Tabs } from "~/controls/Tabs";
import { t } from "~/core/texts/texts";
import { chunkList } from "../chunkList";
import { GradientTextView } from "../GradientTextView";
import type { TransactionSource } from "../homeLayouts";
import type { HomeView, LatestTransaction } from "../homeView";
import { Avatar } from "./Avatar";
import styles from "./TransactionTabs.module.css";
import { formatTransactionAmount, shortenTimestamp } from "./transactionTexts";

/**
 * The keys name lists in the home view, and their order is the order of the tabs. A title stands
 * for the whole list, a kind for a single transaction on its card.
 */
const titles = { lastDeposits: "Last Deposit", lastWithdrawals: "Last Withdraw" } as const;
const kinds = { lastDeposits: "Deposit", lastWithdrawals: "Withdrawal" } as const;

/** The latest deposits or withdrawals as cards, two per page. */
export function TransactionTabs({ view }: { view: HomeView }) {
  // `Object.keys` returns plain strings, hence the cast, which holds as long as `titles` has only
  // names of transaction lists as keys.
  const tabsWithData = (Object.keys(titles) as TransactionSource[]).filter(
    (source) => view[source].length > 0,
  );
  const [requestedTab, setRequestedTab] = useState<TransactionSource>("lastDeposits");
  // With withdrawals only, the initial "lastDeposits" isn't in the list, so the withdrawals are
  // shown.
  const chosen = tabsWithData.includes(requestedTab) ? requestedTab : tabsWithData[0];
  // Undefined only if both lists are empty.
  if (!chosen) return null;
  // The carousel gets an interval only if there is more than one page: three transactions make
  // pages of two and one, while two fit on a single page.
  return (
    <div className={styles.section}>
      <Tabs
        tabs={tabsWithData.map((source) => [
          source,
          <TabTitle key={source} source={source} chosen={source === chosen} />,
        ])}
        chosen={chosen}
        onChoose={setRequestedTab}
        label={t("Transactions")}
        className={styles.tabs}
      >
        {(source) => (
          <Carousel label={t(titles[source])} interval={view[source].length > 2 ? 3000 : undefined}>
            {chunkList(view[source], 2).map((page) => (
              <div key={page[0]?.id} className={styles.page}>
                {page.map((transaction) => (
                  <Card key={transaction.id} transaction={transaction} kind={t(kinds[source])} />
                ))}
              </div>
            ))}
          </Carousel>
        )}
      </Tabs>
    </div>
  );
}

const TabTitle = ({ source, chosen }: { source: TransactionSource; chosen: boolean }) => (
  <span className="readable">
    {chosen ? <GradientTextView>{t(titles[source])}</GradientTextView> : t(titles[source])}
  </span>
);

/** Reduces the font size of long amounts, so that they fit on one line. */
const CardAmount = ({ text }: { text: string }) => (
  <b className={styles.amount} style={{ "--letters": text.length } as CSSProperties}>
    {text}
  </b>
);

type CardProps = { transaction: LatestTransaction; kind: string };

/**
 * The comma after the kind depends on the time, so that a card without a time doesn't end in a
 * loose comma.
 */
function Card({ transaction: { holder, amount, at }, kind }: CardProps) {
  return (
    <div className={styles.card}>
      <span className={styles.avatar}>
        <Avatar size={55} />
      </span>
      {holder && <span className={styles.holder}>{holder}</span>}
      {amount !== undefined && <CardAmount text={formatTransactionAmount(amount)} />}
      <span className={styles.kind}>
        <span>{at ? `${kind}, ` : kind}</span>
        {at && <time>{shortenTimestamp(at)}</time>}
      </span>
    </div>
  );
}
