import { Fragment, type ReactNode } from "react";
import { CaptionMark } from "./CaptionMark";
import { ContactPanel } from "./ContactPanel";
import { GameBrowser } from "./GameBrowser";
import { EndlessStrip, PagesOfEight, PagesOfSix } from "./GamePagers";
import { GameSection } from "./GameSection";
import { GameStrips } from "./GameStrips";
import { filledTabs, GameTabs } from "./GameTabs";
import { HomeInfoList } from "./HomeInfoList";
import styles from "./HomePage.module.css";
import type { Section } from "./homeLayouts";
import type { HomeView } from "./homeView";
import { InfoLinks } from "./InfoLinks";
import { InfoPanel } from "./InfoPanel";
import { Jackpot } from "./Jackpot";
import { LastWinnerCards } from "./LastWinnerCards";
import { LastWithdrawalList } from "./LastWithdrawalList";
import { LotteryDraws } from "./LotteryDraws";
import { ProductAdvantages } from "./ProductAdvantages";
import { ProviderLogos } from "./ProviderLogos";
import { RightsFooter } from "./RightsFooter";
import { SectionFrame } from "./SectionFrame";
import { ServiceAdvantages } from "./ServiceAdvantages";
import { ServiceHighlights } from "./ServiceHighlights";
import { PartnerLogos, SiteFooter } from "./SiteFooter";
import { SiteStatsStrip, siteStats } from "./SiteStatsStrip";
import { TopPlayerPanel } from "./TopPlayerPanel";
import { TransactionTabs } from "./TransactionTabs";
import { TransactionTicker } from "./TransactionTicker";
import { topSections } from "./topSections";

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

const movesIn = (view: HomeView) => view.lastDeposits.length + view.lastWithdrawals.length > 0;

/** What each section shows, with its options from the layout. Without anything to show it is nothing at all. */
const sections: {
  [Name in SectionName]: (view: HomeView, ...options: OptionsOf<Name>) => ReactNode;
} = {
  ...topSections,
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
  caption: (_, text) => <CaptionMark text={text} />,
  box: (view, background, ...inner) => {
    const content = sectionsIn(inner, view);
    return content.length > 0 && <SectionFrame background={background}>{content}</SectionFrame>;
  },
  when: (view, moves, ...inner) => view[moves].length > 0 && sectionsIn(inner, view),

  lottery: (view) => view.showLottery && <LotteryDraws />,
  ticker: (view, moves, look) =>
    view[moves].length > 0 && <TransactionTicker moves={moves} transactions={view[moves]} look={look} />,
  transactionTabs: (view) => movesIn(view) && <TransactionTabs view={view} />,
  winners: (view, heading) =>
    view.lastWithdrawals.length > 0 && (
      <LastWinnerCards heading={heading} transactions={view.lastWithdrawals} />
    ),
  withdrawals: (view, heading) =>
    view.lastWithdrawals.length > 0 && (
      <LastWithdrawalList heading={heading} transactions={view.lastWithdrawals} />
    ),
  topPlayers: (view) => movesIn(view) && <TopPlayerPanel view={view} />,
  stats: (view, look) => siteStats(view).length > 0 && <SiteStatsStrip view={view} look={look} />,
  highlights: (view) => <ServiceHighlights view={view} />,
  service: (_, heading?) => <ServiceAdvantages heading={heading} />,
  homeInfo: (view, look, heading) =>
    view.info.length > 0 && <HomeInfoList info={view.info} look={look} heading={heading} />,
  info: (_, look) => <InfoPanel look={look} />,
  infoLinks: () => <InfoLinks />,
  contact: (_, look) => <ContactPanel look={look} />,
  footer: (_, logo, order) => <SiteFooter logo={logo} paymentFirst={order === "paymentFirst"} />,
  partners: () => <PartnerLogos />,
  title: () => <RightsFooter />,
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
