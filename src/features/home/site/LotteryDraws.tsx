import { Carousel } from "~/controls/Carousel";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { SectionHeading } from "../SectionHeading";
import styles from "./LotteryDraws.module.css";
import { useLotteryDraws } from "./lotteryResults";

/** The latest draws, a card each. Without any there is nothing here. */
export function LotteryDraws() {
  const { data: draws, isPending } = useLotteryDraws();
  // Keeps the draws' place, so that what stands below isn't pushed down when they come.
  if (isPending) return <div className={styles.place} aria-hidden="true" />;
  if (!draws?.length) return null;
  return (
    <div className={styles.section}>
      <SectionHeading text="Togel Results" />
      <NetworkPicture
        className={styles.rule}
        address={staticFile("/home_info/", "logo-bottom-border.png")}
        alt=""
        waiting={<span />}
        failed={<span />}
      />
      <Carousel label={t("Togel Results")} share={0.3} every={3000}>
        {draws.map(({ market, number, date }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a market may stand there twice
          <div key={index} className={`readable ${styles.card}`}>
            <div className={styles.result}>
              <span>{market}</span>
              <b>{number}</b>
            </div>
            <div className={styles.date}>{date}</div>
          </div>
        ))}
      </Carousel>
    </div>
  );
}
