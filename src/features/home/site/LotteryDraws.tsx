import { Carousel } from "~/controls/Carousel";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { SectionHeading } from "../SectionHeading";
import styles from "./LotteryDraws.module.css";
import { useLotteryDraws } from "./lotteryResults";

/** The latest lottery draws as cards. Renders nothing if there are no draws. */
export function LotteryDraws() {
  const { data: draws, isPending } = useLotteryDraws();
  // Reserves space, so that the content below doesn't move when the draws have loaded.
  if (isPending) return <div className={styles.placeholder} aria-hidden="true" />;
  if (!draws?.length) return null;
  return (
    <div className={styles.section}>
      <SectionHeading text="Togel Results" />
      <NetworkPicture
        className={styles.rule}
        url={staticFile("/home_info/", "logo-bottom-border.png")}
        alt=""
        placeholder={<span />}
        fallback={<span />}
      />
      <Carousel label={t("Togel Results")} slideWidth={0.3} interval={3000}>
        {draws.map(({ market, number, date }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same market may appear twice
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
