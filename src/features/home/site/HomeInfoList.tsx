/*
 * Draws the site's own information cards in a list, with an optional heading above it. The look
 * decides where a card's title goes, while the image is the same in all three. File names are
 * resolved against the site's home_info folder, and a card may lack its image or its title.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import { resolveImageUrl } from "~/controls/normalizeImageUrl";
import { staticBase } from "~/core/staticFiles";
import { GradientTextView } from "../GradientTextView";
import type { HomeInfo } from "../homeView";
import { SectionHeading } from "../SectionHeading";
import styles from "./HomeInfoList.module.css";

/**
 * "picture" shows no caption and uses the title as the image's alternative text. "titled" puts the
 * caption above the image and adds the square class, and "captioned" puts it below in gradient
 * text. In the last two the alternative text is empty, so that a screen reader doesn't read the
 * title twice.
 */
type Props = { info: HomeInfo[]; look: "picture" | "titled" | "captioned"; heading?: string };

/** Cards that the site has added, each with an image, a caption or both. */
export function HomeInfoList({ info, look, heading }: Props) {
  return (
    <>
      {heading && <SectionHeading text={heading} />}
      <div className={`${styles.list} ${look === "titled" ? styles.square : ""}`}>
        {info.map(({ image, title }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same card may appear twice
          <figure key={index}>
            {look === "titled" && title && <figcaption>{title}</figcaption>}
            {image && (
              <NetworkPicture
                className={styles.picture}
                url={resolveImageUrl(`${staticBase()}/home_info/`, image)}
                alt={(look === "picture" && title) || ""}
                fallback={<span className={styles.gone} />}
              />
            )}
            {look === "captioned" && title && (
              <figcaption className={styles.caption}>
                <GradientTextView gradient="section-title-gradient">{title}</GradientTextView>
              </figcaption>
            )}
          </figure>
        ))}
      </div>
    </>
  );
}
