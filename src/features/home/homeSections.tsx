/*
 * Turns the list of sections in a layout into React nodes. `renderSections` passes each entry to
 * `renderSection`, which looks up a renderer in one of two tables: a plain name in
 * `plainSections`, an object with options in `sectionsWithOptions`. A renderer returns a falsy
 * value to have its section left out. `box` and `when` hold lists of their own and call
 * `renderSections` again, so layouts can be nested. The components with tabs come from a separate
 * module that has to be loaded before rendering.
 */
import { Fragment, type ReactNode } from "react";
import { EndlessStrip, PagesOfEight, PagesOfSix } from "./games/GamePagers";
import { GameSection } from "./games/GameSection";
import { GameStrips } from "./games/GameStrips";
import { ProviderLogos } from "./games/ProviderLogos";
import styles from "./HomePage.module.css";
import type { PlainSection, Section, SectionOptions, SectionWithOptions } from "./homeLayouts";
import type { HomeView } from "./homeView";
import { LastWinnerCards } from "./latestTransactions/LastWinnerCards";
import { LastWithdrawalList } from "./latestTransactions/LastWithdrawalList";
import { TransactionTicker } from "./latestTransactions/TransactionTicker";
import { SectionFrame } from "./SectionFrame";
import { ContactPanel } from "./site/ContactPanel";
import { HomeInfoList } from "./site/HomeInfoList";
import { InfoLinks } from "./site/InfoLinks";
import { InfoPanel } from "./site/InfoPanel";
import { Jackpot } from "./site/Jackpot";
import { LotteryDraws } from "./site/LotteryDraws";
import { ProductAdvantages } from "./site/ProductAdvantages";
import { RightsFooter } from "./site/RightsFooter";
import { ServiceAdvantages } from "./site/ServiceAdvantages";
import { ServiceHighlights } from "./site/ServiceHighlights";
import { PartnerLogos, SiteFooter } from "./site/SiteFooter";
import { SiteStatsStrip, siteStats } from "./site/SiteStatsStrip";
import { topSections } from "./topSections";

/**
 * Shared by all renderers and undefined until `loadTabs` has finished. Setting it doesn't make
 * React render again: a section with tabs that is rendered too early is left out without any
 * error. `loadSections` therefore waits for `loadTabs` before it hands out this module.
 */
let tabbed: typeof import("./tabbedSections") | undefined;

/** Has to be called before a layout with tabs is rendered. */
export const loadTabs = async () => {
  tabbed = await import("./tabbedSections");
};

/**
 * One list with entries is enough, because the components with tabs leave out the tab of an empty
 * list.
 */
const hasTransactions = (view: HomeView) => view.lastDeposits.length + view.lastWithdrawals.length > 0;

/** Renders each section, or returns a falsy value if the home view has no data for it. */
const plainSections: Record<PlainSection, (view: HomeView) => ReactNode> = {
  ...topSections,
  jackpot: () => <Jackpot />,
  lottery: (view) => view.showLottery && <LotteryDraws />,
  service: () => <ServiceAdvantages />,
  highlights: (view) => <ServiceHighlights view={view} />,
  // The check of `tabbed` comes first, because the JSX reads the component from it.
  topPlayers: (view) => tabbed && hasTransactions(view) && <tabbed.TopPlayerPanel view={view} />,
  advantages: () => <ProductAdvantages />,
  hotAndCategories: (view) => <GameStrips hotGames={view.hotGames} />,
  transactionTabs: (view) => tabbed && hasTransactions(view) && <tabbed.TransactionTabs view={view} />,
  // Shown as soon as one of the three lists has a game, so the browser has to cope with the other
  // two being empty.
  gameBrowser: (view) =>
    tabbed &&
    view.recommendedGames.length + view.hotGames.length + view.newGames.length > 0 && (
      <tabbed.GameBrowser view={view} />
    ),
  providerLogos: (view) =>
    view.recommendedGames.length > 0 && <ProviderLogos games={view.recommendedGames} />,
  infoLinks: () => <InfoLinks />,
  partners: () => <PartnerLogos />,
  decorativeBars: (view) =>
    view.hotGames.length > 0 && (
      <div className={styles.decorativeBars} aria-hidden="true">
        <span />
        <span />
      </div>
    ),
  copyright: () => <RightsFooter />,
};

/** Like `plainSections`, for sections with options. */
const sectionsWithOptions: {
  /**
   * Ties each name to its own options, so a section added to `SectionOptions` doesn't compile
   * until it has a renderer here.
   */
  [Name in keyof SectionOptions]: (fields: SectionOptions[Name], view: HomeView) => ReactNode;
} = {
  // `games` is the name of a list in the home view: with "hotGames", the section shows
  // `view.hotGames`. The other fields are passed on as props.
  games: ({ games, ...looks }, view) =>
    view[games].length > 0 && <GameSection games={view[games]} {...looks} />,
  gameTabs: ({ tabs }, view) => tabbed && <tabbed.GameTabs tabs={tabs} view={view} />,
  pagesOfEight: ({ games, heading }, view) =>
    view[games].length > 0 && <PagesOfEight games={view[games]} heading={heading} />,
  endlessStrip: ({ games, heading }, view) =>
    view[games].length > 0 && <EndlessStrip games={view[games]} heading={heading} />,
  pagesOfSix: ({ games, heading, type }, view) =>
    view[games].length > 0 && <PagesOfSix games={view[games]} heading={heading} type={type} />,
  ticker: ({ source, look }, view) =>
    view[source].length > 0 && <TransactionTicker source={source} transactions={view[source]} look={look} />,
  winners: ({ heading }, view) =>
    view.lastWithdrawals.length > 0 && (
      <LastWinnerCards heading={heading} transactions={view.lastWithdrawals} />
    ),
  withdrawals: ({ heading }, view) =>
    view.lastWithdrawals.length > 0 && (
      <LastWithdrawalList heading={heading} transactions={view.lastWithdrawals} />
    ),
  service: ({ heading }) => <ServiceAdvantages heading={heading} />,
  // Asks `siteStats` and not the single fields, so that the strip is left out when there is no
  // statistic to show.
  stats: ({ look }, view) => siteStats(view).length > 0 && <SiteStatsStrip view={view} look={look} />,
  homeInfo: (looks, view) => view.info.length > 0 && <HomeInfoList info={view.info} {...looks} />,
  info: ({ look }) => <InfoPanel look={look} />,
  contact: ({ look }) => <ContactPanel look={look} />,
  footer: ({ logo, paymentFirst }) => <SiteFooter logo={logo} paymentFirst={paymentFirst} />,
  // The inner sections are rendered first, because only the result tells whether there is anything
  // to put in the frame. `renderSections` is declared further down, which works because this
  // function isn't called before the module has been evaluated.
  box: ({ frame, sections }, view) => {
    const content = renderSections(sections, view);
    return content.length > 0 && <SectionFrame frame={frame}>{content}</SectionFrame>;
  },
  // The list named by `source` only decides whether the inner sections are tried at all. Each of
  // them still applies its own check.
  when: ({ source, sections }, view) => view[source].length > 0 && renderSections(sections, view),
};

/**
 * "service" is a key of both tables: as a string it is shown without a heading, as an object with
 * `show` it brings its own. The type parameter links `show` to the matching options, so that
 * TypeScript accepts the call.
 */
const renderSection = <Name extends keyof SectionOptions>(
  section: PlainSection | SectionWithOptions<Name>,
  view: HomeView,
) =>
  typeof section === "string"
    ? plainSections[section](view)
    : sectionsWithOptions[section.show](section, view);

/** Renders the sections in their order, without those for which the home view has no data. */
export const renderSections = (list: Section[], view: HomeView): ReactNode[] =>
  list.flatMap((section, index) => {
    // The key is the place in the layout, not in the result. If section 1 has no data, sections 0
    // and 2 keep the keys 0 and 2, so they aren't mounted anew when section 1 appears.
    const content = renderSection(section, view);
    // biome-ignore lint/suspicious/noArrayIndexKey: the order of a layout never changes
    return content ? <Fragment key={index}>{content}</Fragment> : [];
  });
