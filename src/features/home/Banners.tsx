/*
 * Shows the site's banners as the slides of one carousel, and nothing when there are none.
 * `bannerLink` decides twice over for a slide: while rendering, whether it becomes a button or a
 * plain box, and at the tap, whether a web address or a page of the site opens.
 */
import type { CSSProperties } from "react";
import { Carousel } from "~/controls/Carousel";
import { openWebLink } from "~/controls/dialogs/webFrame";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { goToPageKey } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { useSiteState } from "~/core/siteState";
import { siteTitle, t } from "~/core/texts/texts";
import styles from "./Banners.module.css";
import { bannerLink } from "./bannerLink";
import { type Banner, useBanners } from "./siteBanners";

const open = (banner: Banner) => {
  const link = bannerLink(banner);
  if (!link) return;
  // The two kinds of link are told apart by their `address` field. `void` drops the result of
  // `openWebLink`, and the return keeps a web link from reaching the page steps below.
  if ("address" in link) return void openWebLink(link.address, banner.title || siteTitle());
  goToPageKey(link.page);
  // Written for each page link, so that the id from a banner tapped earlier doesn't stay behind.
  useNavigationState.setState({ promotionRowId: banner.promotionRowId });
};

/** A picture, and a button when it leads somewhere. */
function Slide({ banner, number }: { banner: Banner; number: number }) {
  const height = useSiteState((s) => s.config?.bannerHeight ?? 140);
  // Without a title the position serves as the name: the second banner is called "Promotion 2",
  // with the word translated.
  const name = banner.title || `${t("Promotion")} ${number}`;
  const linked = bannerLink(banner) !== undefined;
  const Place = linked ? "button" : "div";
  // The name is given once: as the label of a button, whose picture then has an empty `alt`, or as
  // the `alt` of a picture without a link.
  return (
    <Place
      className={styles.banner}
      style={{ "--banner-height": `${height}px` } as CSSProperties}
      {...(linked && { type: "button", "aria-label": name, onClick: () => open(banner) })}
    >
      <NetworkPicture
        className={number === 1 ? styles.first : styles.other}
        address={banner.image}
        alt={linked ? "" : name}
        eager={number === 1}
        waiting={<span className={styles.wait} />}
      />
    </Place>
  );
}

/** The site's banners, one after the other. The first one gives all of them its height, so that nothing below moves. */
export function Banners() {
  const banners = useBanners();
  if (banners.length === 0) return null;
  return (
    <Carousel label={t("Banners")} every={5000} marks arrows="over" className={styles.banners}>
      {banners.map((banner, index) => (
        <Slide key={banner.id} banner={banner} number={index + 1} />
      ))}
    </Carousel>
  );
}
