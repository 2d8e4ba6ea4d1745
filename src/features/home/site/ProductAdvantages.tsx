/*
 * Presents fixed advertising texts in a carousel, one advantage per page. Nothing here depends on
 * the site's data, so a change of content is a change of the list below.
 */
import { MdDevices, MdSportsEsports } from "react-icons/md";
import { Carousel } from "~/controls/Carousel";
import { t } from "~/core/texts/texts";
import { SectionHeading } from "../SectionHeading";
import styles from "./ProductAdvantages.module.css";

/**
 * The title is both text key and React key, so no two pages may share one. `as const` keeps the
 * texts as literal types instead of plain strings.
 */
const pages = [
  {
    Icon: MdSportsEsports,
    title: "All games in one place",
    text: "Slots, live tables, sports and more, from many providers, with one account and one wallet.",
  },
  {
    Icon: MdDevices,
    title: "Play the way you like",
    text: "Open the site in your browser or in the app: your account and your games are the same.",
  },
] as const;

export function ProductAdvantages() {
  return (
    <div className={styles.panel}>
      <SectionHeading text="ProductAdvantagesText" />
      <Carousel label={t("ProductAdvantagesText")} interval={8000} dots>
        {pages.map(({ Icon, title, text }) => (
          <div key={title} className={styles.page}>
            <Icon className="readable" aria-hidden="true" />
            <h3>{t(title)}</h3>
            <p>{t(text)}</p>
          </div>
        ))}
      </Carousel>
    </div>
  );
}
