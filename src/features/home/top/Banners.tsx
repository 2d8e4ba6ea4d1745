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

const open = (banner: Banner) => {
  const link = bannerLink(banner);
  if (!link) return;
  if ("address" in link) return void openWebLink(link.address, banner.title || siteTitle());
  goToLinkedPage(link.page, banner.link);
  useNavigationState.setState({ promotionRowId: banner.promotionRowId });
};

type SlideProps = {
  banner: Banner;
  number: number;
  eager: boolean;
  onCome: (shape: number) => void;
  onFail: () => void;
};

/** A picture, and a button when it leads somewhere. */
function Slide({ banner, number, eager, onCome, onFail }: SlideProps) {
  const name = banner.title || `${t("Promotion")} ${number}`;
  const linked = bannerLink(banner) !== undefined;
  const Place = linked ? "button" : "div";
  return (
    <Place
      className={styles.banner}
      {...(linked && { type: "button", "aria-label": name, onClick: () => open(banner) })}
    >
      <NetworkPicture
        className={styles.picture}
        address={banner.image}
        alt={linked ? "" : name}
        eager={eager}
        failed={<span />}
        onCome={({ naturalWidth, naturalHeight }) => onCome(naturalWidth / naturalHeight)}
        onFail={onFail}
      />
    </Place>
  );
}

/** The site's banners, one after the other, all as high as most of them are. One whose picture fails is left out. */
export function Banners() {
  const banners = useBanners();
  const expected = useSiteState((s) => s.config?.bannerHeight ?? 140);
  const [shapes, setShapes] = useState<Record<string, number>>({});
  const [failed, setFailed] = useState<string[]>([]);
  // Banners that a lost connection has cost load once it is back.
  useEffect(() => onConnectionChange((connected) => connected && setFailed([])), []);

  const left = banners.filter(({ id }) => !failed.includes(id));
  if (left.length === 0) return null;
  const known = left.flatMap(({ id }) => shapes[id] ?? []);
  const shape = commonAspectRatio(known, left.length);
  return (
    <Carousel label={t("Banners")} every={5000} marks arrows="over" className={styles.banners}>
      {left.map((banner, index) => (
        <div
          key={banner.id}
          className={styles.place}
          style={shape ? { aspectRatio: shape } : { height: expected }}
        >
          <Slide
            banner={banner}
            number={index + 1}
            // While the shapes so far differ, or don't tell the usual one, the other pictures load as well.
            eager={index === 0 || new Set(known).size > 1 || (known.length > 0 && !shape)}
            onCome={(own) => setShapes((all) => ({ ...all, [banner.id]: own }))}
            onFail={() => setFailed((all) => [...all, banner.id])}
          />
        </div>
      ))}
    </Carousel>
  );
}
