/*
 * Renders every section of every home page layout twice, once with a full home view and once with
 * an empty one. The first run expects content in each section, the second expects that no section
 * leaves a bare heading or box behind. `renderLayout` sets the site state and gives each section a
 * box whose title is the section as JSON, so a failure names the sections at fault.
 */
import { waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { readCommonViewData } from "~/core/records/commonViewData";
import { readSiteConfig } from "~/core/records/siteConfig";
import { useSiteState } from "~/core/siteState";
import { fakeBackOffice } from "~/testing/fakeBackOffice";
import { show } from "~/testing/show";
import { hasTabs, homeLayouts } from "./homeLayouts";
import { loadTabs, renderSections } from "./homeSections";
import { type HomeView, readHomeView } from "./homeView";

/** Reports every element as visible. */
vi.stubGlobal(
  "IntersectionObserver",
  class {
    report: (entries: { isIntersecting: boolean }[]) => void;
    constructor(report: typeof this.report) {
      this.report = report;
    }
    /**
     * Reports at once, whichever element is passed, so content that waits for an intersection
     * appears without scrolling.
     */
    observe() {
      this.report([{ isIntersecting: true }]);
    }
    disconnect() {}
  },
);

const game = { game_name: "Reels", category_slug: "slots", game_code: "PP", img_src: "reels" };
const transaction = { _id: "a", amount: 1500, user_fund_accname: "bu***i", created_at: "2024-05-01" };

/**
 * `hotGames` has two entries because `GameStrips` hides a single hot game. The other lists need
 * only one.
 */
const full = readHomeView({
  hotGames: [game, game],
  newGames: [game],
  recommended_games: [game],
  hot_recomend_games: [game],
  homeInfoList: [{ image: "races.png", title: "Races" }],
  last_deposits: [transaction],
  last_withdrawals: [transaction],
  total_users: "8214",
  ttl_deposit: 184_223,
});
const empty = readHomeView({});

/**
 * Two categories with a game each, as a single category gets no row in `GameStrips`.
 */
const common = readCommonViewData({
  annoucement: "Welcome",
  categories: ["slots", "casino"],
  games_data: { slots: { PP: game }, casino: { GH: game } },
  footer_payment_logos: [{ src: "https://files.example/bank.png" }],
  website_settings: { webTitle: "Demo Site", progressive_img_mobile: "jackpot.png" },
  babysite_cs_contacts: { whatsapp: "62811", line: "demo", DisplayedColumns2: "whatsapp,line" },
  babysite_sliding_banners: [{ id: 1, bannerImage: "welcome.png" }],
});

fakeBackOffice({
  getPokerJackpotAmt: 8_245_730_500,
  getZUDLotteryResults: { data: { zud_lottery_results: [{ game_name: "City Pools", number1: "0123" }] } },
  "": {},
});

/** Renders each section of a template in its own element. */
const renderLayout = async (template: string, view: HomeView) => {
  // Has to finish before `renderSections` is called below, which returns its elements
  // synchronously.
  if (hasTabs(template)) await loadTabs();
  const config = readSiteConfig({ merchant: template }, "https://site.example/");
  // Set before rendering, because the components read the template and the common data from this
  // state.
  useSiteState.setState({ config, common });
  const { top = [], below = [] } = homeLayouts[template] ?? {};
  const list = [...top, ...below];
  const { container } = show(
    list.map((section, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
      <div key={index} title={JSON.stringify(section)}>
        {renderSections([section], view)}
      </div>
    )),
  );
  return [...container.children];
};

/**
 * Pictures, rules and decorations hidden from screen readers count as content, since such sections
 * have no text.
 */
const hasContent = (element: Element) =>
  element.textContent !== "" || element.querySelector("img, hr, [aria-hidden]") !== null;

test.each(Object.keys(homeLayouts))(
  "template %s: no section of the home page is empty if the site has data for all of them",
  async (template) => {
    const boxes = await renderLayout(template, full);
    // Retried until it passes, as some content only arrives after the first render.
    await waitFor(() =>
      expect(boxes.filter((box) => !hasContent(box)).map((box) => box.getAttribute("title"))).toEqual([]),
    );
  },
);

test.each(Object.keys(homeLayouts))(
  "template %s: without data, no section of the home page shows only a heading or an empty box",
  async (template) => {
    const emptySections = (await renderLayout(template, empty)).filter((box) => {
      // A section that renders nothing at all is what the test wants, so it isn't reported.
      if (!box.firstElementChild) return false;
      // Headings are taken out of the page first, so that their text doesn't count as content.
      for (const heading of box.querySelectorAll("h2")) heading.remove();
      return !hasContent(box);
    });
    expect(emptySections.map((box) => box.getAttribute("title"))).toEqual([]);
  },
);
