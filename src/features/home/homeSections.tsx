import { Fragment, type ReactNode } from "react";
import { GameCategoryTabs } from "~/controls/games/GameCategoryTabs";
import { Announcement } from "./Announcement";
import { Banners } from "./Banners";
import { CaptionMark } from "./CaptionMark";
import { GameBrowser } from "./GameBrowser";
import { EndlessStrip, PagesOfEight, PagesOfSix } from "./GamePagers";
import { GameSection } from "./GameSection";
import { GameStrips } from "./GameStrips";
import { filledTabs, GameTabs } from "./GameTabs";
import { GuestStrip } from "./GuestStrip";
import styles from "./HomePage.module.css";
import type { Section } from "./homeLayouts";
import type { HomeView } from "./homeView";
import { Jackpot } from "./Jackpot";
import { ProductAdvantages } from "./ProductAdvantages";
import { ProviderLogos } from "./ProviderLogos";
import { SectionFrame } from "./SectionFrame";

type Entry<Sections> = Sections extends readonly [infer Names, ...infer Options]
  ? { names: Names; options: Options }
  : { names: Sections; options: [] };
type OptionsOf<Name, Entries = Entry<Section>> = Entries extends {
  names: infer Names;
  options: infer Options;
}
  ? Name extends Names
    ? Options
    : never
  : never;
type SectionName = Entry<Section>["names"];

/** What each section shows, with its options from the layout. Without anything to show it is nothing at all. */
const sections: {
  [Name in SectionName]: (view: HomeView, ...options: OptionsOf<Name>) => ReactNode;
} = {
  banners: () => <Banners />,
  announcement: () => <Announcement />,
  guest: () => <GuestStrip />,
  categories: () => <GameCategoryTabs />,
  jackpot: () => <Jackpot />,
  games: (view, list, look, heading, caption) =>
    view[list].length > 0 && (
      <GameSection games={view[list]} look={look} heading={heading} caption={caption} />
    ),
  gameTabs: (view, ...tabs) => {
    const filled = filledTabs(tabs, view);
    return filled.length > 0 && <GameTabs tabs={filled} view={view} />;
  },
  eights: (view, list, heading) =>
    view[list].length > 0 && <PagesOfEight games={view[list]} heading={heading} />,
  endless: (view, list, heading) =>
    view[list].length > 0 && <EndlessStrip games={view[list]} heading={heading} />,
  sixes: (view, list, heading, type) =>
    view[list].length > 0 && <PagesOfSix games={view[list]} heading={heading} type={type} />,
  hotAndCategories: (view) => <GameStrips hotGames={view.hotGames} />,
  gameBrowser: (view) =>
    view.recommendedGames.length + view.hotGames.length + view.newGames.length > 0 && (
      <GameBrowser view={view} />
    ),
  providerLogos: (view) =>
    view.recommendedGames.length > 0 && <ProviderLogos games={view.recommendedGames} />,
  advantages: () => <ProductAdvantages />,
  marks: (view) =>
    view.hotGames.length > 0 && (
      <div className={styles.marks} aria-hidden="true">
        <span />
        <span />
      </div>
    ),
  line: () => <hr className={styles.line} />,
  caption: (_, text) => <CaptionMark text={text} />,
  box: (view, background, ...inner) => {
    const content = sectionsIn(inner, view);
    return content.length > 0 && <SectionFrame background={background}>{content}</SectionFrame>;
  },
  when: (view, moves, ...inner) => view[moves].length > 0 && sectionsIn(inner, view),

  lottery: () => null,
  ticker: () => null,
  transactionTabs: () => null,
  winners: () => null,
  withdrawals: () => null,
  topPlayers: () => null,
  stats: () => null,
  highlights: () => null,
  service: () => null,
  homeInfo: () => null,
  info: () => null,
  infoLinks: () => null,
  contact: () => null,
  footer: () => null,
  partners: () => null,
  title: () => null,
};

const nameOf = (section: Section): SectionName => (typeof section === "string" ? section : section[0]);

const show = (section: Section, view: HomeView): ReactNode => {
  const [name, ...options] = typeof section === "string" ? [section] : section;
  // The table of layouts checks that the options belong to the name.
  const render = sections[name] as (view: HomeView, ...options: unknown[]) => ReactNode;
  return render(view, ...options);
};

/** Sections in their order, without those that have nothing to show; a caption goes with what it stands over. */
export const sectionsIn = (list: Section[], view: HomeView): ReactNode[] => {
  const shown = list.map((section) => show(section, view));
  return list.flatMap((section, index) => {
    const content = shown[index];
    if (!content || (nameOf(section) === "caption" && !shown[index + 1])) return [];
    // biome-ignore lint/suspicious/noArrayIndexKey: a layout never changes its order
    return <Fragment key={index}>{content}</Fragment>;
  });
};
