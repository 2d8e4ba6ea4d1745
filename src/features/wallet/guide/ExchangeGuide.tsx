/*
 * Shows a guide to using a crypto exchange as a carousel, with one slide for each entry of
 * `steps`. Titles and texts are translation keys that are resolved on rendering, and a picture
 * appears only where an entry names one.
 */
import { Carousel } from "~/controls/Carousel";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { staticFile } from "~/core/staticFiles";
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./ExchangeGuide.module.css";

/**
 * The order here is the order of the slides. Titles double as React keys and must stay unique.
 */
const steps: { title: TextKey; text: TextKey; picture?: string }[] = [
  { title: "stepTutoTitle1", text: "stepTutoDesc1", picture: "Pintu-1.png" },
  { title: "stepTutoTitle2", text: "stepTutoDesc2" },
  { title: "stepTutoTitle3", text: "stepTutoDesc3" },
  { title: "stepTutoTitle4", text: "stepTutoDesc4" },
  { title: "stepTutoTitle5", text: "stepTutoDesc5" },
  { title: "stepTutoTitle6", text: "stepTutoDesc6" },
  { title: "stepTutoTitle7", text: "stepTutoDesc7" },
  { title: "stepTutoTitle8", text: "stepTutoDesc8" },
  { title: "stepTutoTitle9", text: "stepTutoDesc9" },
  { title: "stepTutoTitle10", text: "stepTutoDesc10" },
  { title: "stepTutoTitle11", text: "stepTutoDesc11" },
];

/** Steps from choosing a crypto exchange to sending the deposit form, one per slide. */
export function ExchangeGuide() {
  // The step number comes from the position, not from the key: the third of the 11 entries has
  // index 2 and shows number 3 of 11. Adding or removing an entry therefore renumbers the slides
  // by itself. Pictures have an empty `alt`, so screen readers skip them.
  return (
    <Carousel label={t("Quick Guide")} className={styles.guide} arrows="over" dots>
      {steps.map(({ title, text, picture }, index) => (
        <div key={title} className={styles.step}>
          <h3>{t(title)}</h3>
          <p>{t("Step {number} / {count}", { number: index + 1, count: steps.length })}</p>
          <p>{t(text)}</p>
          {picture && (
            <NetworkPicture
              className={styles.picture}
              url={staticFile("/assets/images/guide_imgs/", picture)}
              alt=""
              fallback={<span />}
            />
          )}
        </div>
      ))}
    </Carousel>
  );
}
