import { useEffect, useState } from "react";
import { Carousel } from "~/controls/Carousel";
import { openWebLink } from "~/controls/dialogs/webFrame";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { goToLinkedPage } from "~/controls/outside/goToLinkedPage";
import { useNavigationState } from "~/core/navigationState";
import { useSiteState } from "~/core/siteState";
import { siteTitle, t } from "~/core/texts/texts";
import { onConnectionChange } from "~/platform/connectivity";
import styles from "./Banners.module.css";
import { bannerLink } from "./bannerLink";
import { type Banner, commonAspectRatio, useBanners } from "./siteBanners";

const openBanner = (banner: Banner) => {
  const link = bannerLink(banner);
  if (!link) return;
  if ("url" in link) return void openWebLink(link.url, banner.title || siteTitle());
  goToLinkedPage(link.page, banner.link);
  useNavigationState.setState({ promotionRowId: banner.promotionRowId });
};

type SlideProps = {
  banner: Banner;
  number: number;
  eager: boolean;
  onLoad: (ratio: number) => void;
  onFail: () => void;
};

/** A banner's image, which is a button if the banner has a link. */
function Slide({ banner, number, eager, onLoad, onFail }: SlideProps) {
  const name = banner.title || `${t("Promotion")} ${number}`;
  const linked = bannerLink(banner) !== undefined;
  const Tag = linked ? "button" : "div";
  return (
    <Tag
      className={styles.banner}
      {...(linked && { type: "button", "aria-label": name, onClick: () => openBanner(banner) })}
    >
      <NetworkPicture
        className={styles.picture}
        url={banner.image}
        alt={linked ? "" : name}
        eager={eager}
        fallback={<span />}
        onLoad={({ naturalWidth, naturalHeight }) => onLoad(naturalWidth / naturalHeight)}
        onError={onFail}
      />
    </Tag>
  );
}

/**
 * Carousel of the site's banners. All slides get the most common aspect ratio of the images. Banners whose image can't
 * be loaded are left out.
 */
export function Banners() {
  const banners = useBanners();
  const defaultHeight = useSiteState((s) => s.config?.bannerHeight ?? 140);
  const [aspectRatios, setAspectRatios] = useState<Record<string, number>>({});
  const [failed, setFailed] = useState<string[]>([]);
  // Retries failed images when the connection returns.
  useEffect(() => onConnectionChange((connected) => connected && setFailed([])), []);

  const visibleBanners = banners.filter(({ id }) => !failed.includes(id));
  if (visibleBanners.length === 0) return null;
  const knownRatios = visibleBanners.flatMap(({ id }) => aspectRatios[id] ?? []);
  const aspectRatio = commonAspectRatio(knownRatios, visibleBanners.length);
  return (
    <Carousel label={t("Banners")} interval={5000} dots arrows="over" className={styles.banners}>
      {visibleBanners.map((banner, index) => (
        <div
          key={banner.id}
          className={styles.slide}
          style={aspectRatio ? { aspectRatio } : { height: defaultHeight }}
        >
          <Slide
            banner={banner}
            number={index + 1}
            // The first image is loaded immediately. The others are loaded lazily, unless the images loaded so far have
            // different aspect ratios or are all portrait images.
            eager={index === 0 || new Set(knownRatios).size > 1 || (knownRatios.length > 0 && !aspectRatio)}
            onLoad={(ratio) => setAspectRatios((all) => ({ ...all, [banner.id]: ratio }))}
            onFail={() => setFailed((all) => [...all, banner.id])}
          />
        </div>
      ))}
    </Carousel>
  );
}
