/*
 * Lists today's results with the logo, name, number and date of each market. `useLotteryResults`
 * supplies the query, and `QueryContent` gets it whole, together with the text for an empty list,
 * and calls the function below it with the results.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import { QueryContent } from "~/controls/QueryContent";
import { t } from "~/core/texts/texts";
import { SectionHeading } from "../SectionHeading";
import styles from "./LotteryResultsScreen.module.css";
import { marketLogoUrl, useLotteryResults } from "./lotteryResults";

/** Today's lottery results of each market. */
export function LotteryResultsScreen() {
  const results = useLotteryResults();
  // The logo's alternative text is empty because the market's name stands next to it. The index
  // serves as key, which suits these rows because they hold no state of their own.
  return (
    <div className={styles.page}>
      <SectionHeading text="today togel results" />
      <QueryContent query={results} empty={t("No results yet today.")}>
        {(list) => (
          <ul className={styles.list}>
            {list.map(({ market, code, number, date }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the same market may appear twice
              <li key={index} className="readable">
                <NetworkPicture url={marketLogoUrl(code)} alt="" width={50} height={50} fallback={<span />} />
                <span className={styles.texts}>
                  <b>{market}</b>
                  <b>{number}</b>
                  <span>{date}</span>
                </span>
              </li>
            ))}
          </ul>
        )}
      </QueryContent>
    </div>
  );
}
