/*
 * Holds the content of the game guides as data: ordered parts that contain translation keys,
 * spacing and tables, but no wording. Small helpers build the repeated patterns, such as numbered
 * paragraphs or titles with their paragraphs, and the guides are assembled from them once at
 * import. The exported record gives each guide the name by which the help page looks it up. Many
 * keys are composed from strings and cast, so the compiler can't notice a missing translation; the
 * test of the information page does.
 */
import type { TextKey } from "~/core/texts/texts";

/** Part of a guide. `gap` is the space in pixels below each of the `texts`, or below the whole list, grid or table. */
export type GuidePart = {
  gap: number;
  /** Whether the texts are titles instead of paragraphs. */
  title?: boolean;
  /**
   * If set, the renderer shows only these and ignores the lists, the grid and the table of the
   * same part.
   */
  texts?: TextKey[];
  /**
   * Must differ from each other, because the list uses them as React keys.
   */
  bullets?: TextKey[];
  /** The first text is the heading of the example. */
  example?: TextKey[];
  /** Columns with two lines each. */
  grid?: (readonly [upper: TextKey, lower: TextKey, result?: "lost" | "won"])[];
  /**
   * Unlike `texts`, this can be combined with bullets, an example and a grid, which are then shown
   * above it.
   */
  table?: GuideTable;
};

/** Each cell has one or two lines. The last cell of a shorter row spans the remaining columns. */
export type GuideTable = { variant: "baccarat" | "roulette"; header: TextKey[]; rows: TextKey[][][] };

/** `numberedKeys("cemePara", 1, 8)` returns "cemePara1" to "cemePara8". */
const numberedKeys = (name: string, first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => `${name}${first + index}` as TextKey);

/**
 * Several texts make several headings, each with the same gap: `title(15, "bettingRound",
 * "actionPreFlop")` gives two headings with 15 pixels below each.
 */
const title = (gap: number, ...texts: TextKey[]): GuidePart => ({ gap, title: true, texts });
const body = (gap: number, ...texts: TextKey[]): GuidePart => ({ gap, texts });

/**
 * Extracts the keys that have a matching paragraph: "capsaPara" yields "capsa", provided that
 * "capsa" is a key too. A key such as "introPara1" doesn't end with "Para" and yields nothing.
 * This lets the compiler check both keys of each title passed to `sections`.
 */
type HeadOf<Key> = Key extends `${infer Head}Para` ? Head & TextKey : never;

/** Titles, each followed by its paragraph. */
const sections = (titleGap: number, gap: number, ...titles: HeadOf<TextKey>[]): GuidePart[] =>
  titles.flatMap((key) => [title(titleGap, key), body(gap, `${key}Para`)]);

/**
 * Written out with `title` and `body`, because these paragraphs are numbered or named differently
 * from their titles, as with "dealerBtn" and "dealerPara".
 */
const poker = [
  title(15, "intro"),
  body(20, "introPara1", "introPara2"),
  title(15, "dealerBtn"),
  body(20, "dealerPara"),
  title(15, "blinds"),
  body(20, "blindsPara1", "blindsPara2"),
  title(15, "gamePurpose"),
  body(15, "gamePurposePara1"),
  body(20, "gamePurposePara2"),
  title(15, "bettingRound", "actionPreFlop"),
  body(20, ...numberedKeys("actionPreFlopPara", 1, 7)),
];

/**
 * The first number of `sections` is the gap below a title, the second the gap below its paragraph.
 * `sections(10, 80, "gameSeq", "bettingRound1")` gives four parts with gaps of 10, 80, 10 and 80.
 */
const omaha = [
  title(15, "omaha"),
  body(40, "omahaPara"),
  ...sections(40, 40, "tombol", "blinds1"),
  body(40, "betNumner", "betNumnerPara"),
  title(10, "betLimits", "betLimitsAction"),
  body(80, "betLimitsActionPara"),
  ...sections(10, 80, "gameSeq", "bettingRound1"),
  ...sections(10, 10, "determination"),
  ...sections(30, 30, "winner"),
  ...sections(10, 30, "royalFlush", "straightFlush", "fourKind1", "fullHouse1", "flush2"),
  ...sections(10, 30, "straight1", "threeKind1", "twoPair", "onePair", "highCard1"),
];

/**
 * The titles with a gap of 0 have no paragraph of their own and sit directly above the group of
 * sections that they introduce.
 */
const capsa = [
  title(15, "capsa"),
  body(40, "capsaPara"),
  ...sections(40, 40, "capsaHowToPlay", "combinations"),
  title(0, "specialCombinations"),
  ...sections(40, 40, "dragonCard", "flush", "fourKind"),
  title(0, "regular"),
  ...sections(40, 40, "fullHouse", "flush1", "straight", "threeKind", "twoPairs", "pairCard", "highCard"),
  ...sections(40, 0, "pointCount"),
];

/**
 * The type annotation is needed for the grid: without it, the pairs would be inferred as arrays of
 * strings, which don't fit the tuples of `GuidePart`.
 */
const ceme: GuidePart[] = [
  body(20, "ceme"),
  title(15, "cemeGetToKnow"),
  body(40, ...numberedKeys("cemePara", 1, 8)),
  ...sections(10, 80, "distribution", "peek", "showDown"),
  title(10, "cemeQues", "cemeQues1"),
  body(30, "cemeAns1"),
  {
    gap: 20,
    grid: [
      ["cemeAnsOption1", "cemeAnsResult1"],
      ["cemeAnsOption2", "cemeAnsResult2"],
      ["cemeAnsOption3", "cemeAnsResult3"],
      ["cemeAnsOption4", "cemeAnsResult4"],
    ],
  },
  ...sections(10, 30, "winners"),
];

/**
 * The grids pair keys by column, not by consecutive number: in the first one, paragraphs 3 to 6
 * are the upper lines and 7 to 10 the lower ones. For the hands, 2 gives paragraph 2 with a gap of
 * 20 and paragraph 3 with a gap of 60, and so on up to 8 and 9. Paragraphs 10 to 13 follow as
 * plain text.
 */
const dominoQQ: GuidePart[] = [
  body(20, "dominoQQ"),
  title(15, "knowDominos"),
  body(20, ...numberedKeys("dominoPara", 1, 8)),
  title(15, "countingDomino"),
  body(20, "countingDominoPara1", "countingDominoPara2"),
  {
    gap: 20,
    grid: [
      ["countingDominoPara3", "countingDominoPara7"],
      ["countingDominoPara4", "countingDominoPara8"],
      ["countingDominoPara5", "countingDominoPara9"],
      ["countingDominoPara6", "countingDominoPara10"],
    ],
  },
  title(15, "calculationResults"),
  body(20, "calculationResultsPara1", "calculationResultsPara2"),
  {
    gap: 20,
    grid: [
      ["calculationResultsPara3", "calculationResultsPara6", "lost"],
      ["calculationResultsPara4", "calculationResultsPara7", "won"],
      ["calculationResultsPara5", "calculationResultsPara6", "lost"],
    ],
  },
  body(20, "calculationResultsPara8"),
  title(15, "special"),
  body(15, "specialPara1"),
  // Names of the hands, each followed by its description.
  ...[2, 4, 6, 8].flatMap((name) => [
    body(20, ...numberedKeys("specialPara", name, name)),
    body(60, ...numberedKeys("specialPara", name + 1, name + 1)),
  ]),
  body(20, ...numberedKeys("specialPara", 10, 13)),
];

/** Keys of a table's cells. They end with the column's number and the row's number. */
const cellKeys = (name: string, first: number, last: number, columns: number) =>
  Array.from({ length: last - first + 1 }, (_, row) =>
    Array.from({ length: columns }, (_, column) => [`${name}${column + 1}${first + row}` as TextKey]),
  );

/**
 * The first row consists of "baccarat_table1_column11" and "baccarat_table1_column21": the
 * column's number comes first, then the row's.
 */
const playerTable: GuideTable = {
  variant: "baccarat",
  header: ["baccarat_table1_header1", "baccarat_table1_header2"],
  rows: cellKeys("baccarat_table1_column", 1, 3, 2),
};

/**
 * Rows 1 to 4 fill all three columns. Rows 5 to 7 have two cells, so their second cell, such as
 * "baccarat_table2_column25", spans the last two columns.
 */
const bankerTable: GuideTable = {
  variant: "baccarat",
  header: ["baccarat_table2_header1", "baccarat_table2_header2", "baccarat_table2_header3"],
  rows: [...cellKeys("baccarat_table2_column", 1, 4, 3), ...cellKeys("baccarat_table2_column", 5, 7, 2)],
};

/**
 * Written out because `cellKeys` creates cells with a single line, while the row headers here have
 * two, except in the last row.
 */
const payouts: GuideTable = {
  variant: "roulette",
  header: ["roulette_table1_header1", "roulette_table1_header2"],
  rows: [
    [["roulette_table_columnHighlighted11", "roulette_table_column11"], ["roulette_table_column21"]],
    [["roulette_table_columnHighlighted12", "roulette_table_column12"], ["roulette_table_column22"]],
    [["roulette_table_columnHighlighted13", "roulette_table_column13"], ["roulette_table_column23"]],
    [["roulette_table_columnHighlighted14", "roulette_table_column14"], ["roulette_table_column24"]],
    [["roulette_table_columnHighlighted15", "roulette_table_column15"], ["roulette_table_column25"]],
    [["roulette_table_columnHighlighted16", "roulette_table_column16"], ["roulette_table_column26"]],
    [["roulette_table_columnHighlighted17"], ["roulette_table_column27"]],
  ],
};

/**
 * The example is one list of five entries: "contoh" as its heading, then "contohItem1" to
 * "contohItem4".
 */
const baccarat: GuidePart[] = [
  title(15, "permainan"),
  body(20, "permainanPara1", "permainanPara2"),
  { gap: 20, example: ["contoh", ...numberedKeys("contohItem", 1, 4)] },
  body(20, "permainanPara3"),
  title(15, "dimengerti"),
  body(20, "dimengertiPara1"),
  title(20, "baccarat"),
  body(20, "baccarat_table_a_header"),
  { gap: 20, table: playerTable },
  body(20, "baccarat_table_b_header"),
  { gap: 15, table: bankerTable },
  { gap: 0, bullets: numberedKeys("baccaratPara", 1, 5) },
];

/**
 * "permainanBlackjack" has no paragraph of its own; it is a heading above the terms that follow,
 * each of which has its own title.
 */
const blackjack = [
  title(15, "permainan"),
  body(15, "blackJackPermainanPara1", "blackJackPermainanPara2"),
  title(15, "blackJackContohPerhitungan"),
  body(30, "blackJackContohPerhitunganItem1", "blackJackContohPerhitunganItem2"),
  body(15, "blackJackContohPerhitunganItem3"),
  title(15, "blackJackdimengerti"),
  body(15, ...numberedKeys("blackJackdimengertiItem", 1, 6)),
  title(10, "permainanBlackjack"),
  title(15, "natural21"),
  body(15, "natural21Item1", "natural21Item2"),
  title(15, "soft21"),
  body(15, "soft21Item1", "soft21Item2", "soft21Item3"),
  title(15, "hit"),
  body(15, "hitItem1"),
  title(15, "standAtauStay"),
  body(15, "standAtauStayItem1"),
  title(15, "split"),
  body(15, "splitItem1", "splitItem2"),
  title(15, "doubling"),
  body(15, "doublingItem1"),
  title(15, "insurance"),
  body(15, "insuranceItem1", "insuranceItem2"),
  title(15, "surrender"),
  body(15, "surrenderItem1"),
  title(15, "push"),
  body(15, "pushItem1"),
  title(15, "evenMoney"),
  body(15, "evenMoneyItem"),
  title(15, "goingOverAtauBust"),
  body(15, "goingOverAtauBustItem"),
];

/**
 * Some keys are shared between guides: "permainan" also opens baccarat and blackjack, and
 * "blackJackdimengerti" is a title in blackjack. Changing their translation changes all of these
 * guides.
 */
const roulette: GuidePart[] = [
  title(15, "permainan"),
  body(15, "roulettePermainanItem1", "roulettePermainanItem2"),
  title(15, "blackJackdimengerti"),
  body(15, "roulettePermainanItem2"),
  { gap: 25, bullets: numberedKeys("rouletteDimengertiItem", 1, 5) },
  { gap: 0, table: payouts },
];

/**
 * `satisfies` checks the parts but keeps the exact names, so that `keyof typeof gameGuides` is the
 * union of these eight names rather than any string.
 */
export const gameGuides = {
  poker,
  omaha,
  capsa,
  ceme,
  dominoQQ,
  baccarat,
  blackjack,
  roulette,
} satisfies Record<string, GuidePart[]>;
