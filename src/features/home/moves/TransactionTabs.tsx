/*
 * Shows the latest deposits and withdrawals of the home view as tabs, with a carousel of cards in
 * the chosen tab. The lists come in through `view`, and a list without transactions gets no tab.
 * The player's choice is kept in local state, but the shown tab is worked out anew at each render,
 * because the chosen list may be empty. Amounts and times go through the helpers in
 * transactionTexts.
 */
import { type CSSProperties, useState } from "react";
import { Carousel } from "~/controls/Carousel";
import { Tabs } from "~/controls/Tabs";
import { t } from "~/core/texts/texts";
import { chunkList } from "../chunkList";
import { GradientTextView } from "../GradientTextView";
import type { Moves } from "../homeLayouts";
import type { HomeView, LatestTransaction } from "../homeView";
import { Avatar } from "./Avatar";
import styles from "./TransactionTabs.module.css";
import { transactionAmount, transactionTime } from "./transactionTexts";

/**
 * The order of these keys is the order of the tabs, so deposits come first. The texts name both
 * the tab and its carousel.
 */
const titles = { lastDeposits: "Last Deposit", lastWithdrawals: "Last Withdraw" } as const;
const kinds = { lastDeposits: "Deposit", lastWithdrawals: "Withdrawal" } as const;

/** The latest deposits or withdrawals as cards, two a page. */
export function TransactionTabs({ view }: { view: HomeView }) {
  // `Object.keys` returns plain strings, so the cast gives back the key type that indexing `view`
  // and `titles` needs.
  const filled = (Object.keys(titles) as Moves[]).filter((moves) => view[moves].length > 0);
  const [wanted, setWanted] = useState<Moves>("lastDeposits");
  // Falls back without changing `wanted`. If `wanted` is "lastDeposits" and there are only
  // withdrawals, the withdrawals are shown, and the deposits take over again once there are some.
  const chosen = filled.includes(wanted) ? wanted : filled[0];
  // Both lists are empty, so `filled[0]` is undefined. This return has to stay below `useState`,
  // since hooks must run at each render.
  if (!chosen) return null;
  // The carousel gets a time only from three transactions on, because two fit on one page.
  return (
    <div className={styles.section}>
      <Tabs
        tabs={filled.map((moves) => [moves, <Title key={moves} moves={moves} chosen={moves === chosen} />])}
        chosen={chosen}
        onChoose={setWanted}
        label={t("Transactions")}
        className={styles.tabs}
      >
        {(moves) => (
          <Carousel label={t(titles[moves])} every={view[moves].length > 2 ? 3000 : undefined}>
            {chunkList(view[moves], 2).map((page) => (
              <div key={page[0]?.id} className={styles.page}>
                {page.map((transaction) => (
                  <Card key={transaction.id} transaction={transaction} kind={t(kinds[moves])} />
                ))}
              </div>
            ))}
          </Carousel>
        )}
      </Tabs>
    </div>
  );
}

const Title = ({ moves, chosen }: { moves: Moves; chosen: boolean }) => (
  <span className="readable">
    {chosen ? <GradientTextView>{t(titles[moves])}</GradientTextView> : t(titles[moves])}
  </span>
);

/** In one line, whatever its length: it gets smaller. */
const CardAmount = ({ text }: { text: string }) => (
  <b className={styles.amount} style={{ "--letters": text.length } as CSSProperties}>
    {text}
  </b>
);

type CardProps = { transaction: LatestTransaction; kind: string };

/**
 * The amount is compared with undefined, so an amount of 0 is still shown. The comma after the
 * kind appears only when a time follows it.
 */
function Card({ transaction: { holder, amount, at }, kind }: CardProps) {
  return (
    <div className={styles.card}>
      <span className={styles.avatar}>
        <Avatar size={55} />
      </span>
      {holder && <span className={styles.holder}>{holder}</span>}
      {amount !== undefined && <CardAmount text={transactionAmount(amount)} />}
      <span className={styles.kind}>
        <span>{at ? `${kind}, ` : kind}</span>
        {at && <time>{transactionTime(at)}</time>}
      </span>
    </div>
  );
}
