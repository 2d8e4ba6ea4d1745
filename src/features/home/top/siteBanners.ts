import type { CommonViewData } from "~/core/records/commonViewData";
import { title } from "~/core/records/plainText";
import { integer, listOf, text } from "~/core/records/read";
import { useSiteState } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";

export type Banner = {
  id: string;
  title: string;
  image: string;
  /** Where a tap leads: a page of the client or an address. */
  link?: string;
  /** The promotion that it advertises. */
  promotionRowId?: string;
};

export const readBanners = ({ banners }: Pick<CommonViewData, "banners">): Banner[] =>
  listOf(banners, (raw) => {
    const image = text(raw.mobilebannerImage) ?? text(raw.bannerImage);
    return image ? { raw, image, place: integer(raw.sequence) ?? 0 } : undefined;
  })
    .sort((a, b) => a.place - b.place)
    .map(({ raw, image }, index) => ({
      id: text(raw.id) ?? `${index}`,
      title: title(raw.bannerTitle) ?? "",
      image: staticFile("/banners/", image),
      link: text(raw.bannerUrl),
      promotionRowId: text(raw.promo_redirect_banner_rowId),
    }));

const none: Banner[] = [];
let known: { common?: CommonViewData; banners: Banner[] } = { banners: none };

/** The site's sliding banners in its order. */
export const useBanners = (): Banner[] =>
  useSiteState(({ common }) => {
    if (known.common !== common) known = { common, banners: common ? readBanners(common) : none };
    return known.banners;
  });

/**
 * The usual width by height of the pictures: that of most, or the first of two that are as frequent. Upright ones count
 * only if none is wide. `undefined` while of `count` pictures only upright ones have come.
 */
export const commonAspectRatio = (shapes: number[], count: number): number | undefined => {
  const wide = shapes.filter((shape) => shape > 1);
  if (wide.length === 0 && shapes.length < count) return undefined;
  const counted = wide.length ? wide : shapes;
  const alike = (shape: number) => counted.filter((other) => Math.abs(other / shape - 1) < 0.05).length;
  return [...counted].sort((a, b) => alike(b) - alike(a))[0];
};
