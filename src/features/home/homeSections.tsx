import { Fragment, type ReactNode } from "react";
import styles from "./HomePage.module.css";
import type { Section } from "./homeLayouts";
import type { HomeView } from "./homeView";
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
  banners: () => null,
  announcement: () => null,
  guest: () => null,
  categories: () => null,
  jackpot: () => null,
  games: () => null,
  gameTabs: () => null,
  eights: () => null,
  endless: () => null,
  sixes: () => null,
  hotAndCategories: () => null,
  gameBrowser: () => null,
  providerLogos: () => null,
  advantages: () => null,
  marks: () => null,
  line: () => <hr className={styles.line} />,
  caption: (_, text) => <p className={styles.caption}>{text}</p>,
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
