import type { CommonViewData } from "~/core/records/commonViewData";
import { title } from "~/core/records/plainText";
import { integer, listOf, text } from "~/core/records/read";
import { useSiteState } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";

export type Banner = {
  id: string;
  title: string;
  image: string;
  /** Page or URL that a tap opens. */
  link?: string;
  /** ID of the promotion that the banner advertises. */
  promotionRowId?: string;
};

export const readBanners = ({ banners }: Pick<CommonViewData, "banners">): Banner[] =>
  listOf(banners, (raw) => {
    const image = text(raw.mobilebannerImage) ?? text(raw.bannerImage);
    return image ? { raw, image, position: integer(raw.sequence) ?? 0 } : undefined;
  })
    .sort((a, b) => a.position - b.position)
    .map(({ raw, image }, index) => ({
      id: text(raw.id) ?? `${index}`,
      title: title(raw.bannerTitle) ?? "",
      image: staticFile("/banners/", image),
      link: text(raw.bannerUrl),
      promotionRowId: text(raw.promo_redirect_banner_rowId),
    }));

const noBanners: Banner[] = [];
let cached: { common?: CommonViewData; banners: Banner[] } = { banners: noBanners };

/** Reads the banners only once per response. */
export const useBanners = (): Banner[] =>
  useSiteState(({ common }) => {
    if (cached.common !== common) cached = { common, banners: common ? readBanners(common) : noBanners };
    return cached.banners;
  });

/**
 * Returns the most common ratio of width to height. If several ratios are equally common, the first of them is used.
 * Portrait images only count if there are no landscape images. Returns `undefined` if no landscape image has loaded yet
 * and some of the `count` images are still loading.
 */
export const commonAspectRatio = (ratios: number[], count: number): number | undefined => {
  const landscape = ratios.filter((ratio) => ratio > 1);
  if (landscape.length === 0 && ratios.length < count) return undefined;
  const counted = landscape.length ? landscape : ratios;
  const countSimilar = (ratio: number) =>
    counted.filter((other) => Math.abs(other / ratio - 1) < 0.05).length;
  return [...counted].sort((a, b) => countSimilar(b) - countSimilar(a))[0];
};
