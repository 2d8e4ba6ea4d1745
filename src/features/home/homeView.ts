import { useQuery } from "@tanstack/react-query";
import { fetchData } from "~/core/api/fetchData";
import { publicData } from "~/core/api/queryClient";
import { title } from "~/core/records/plainText";
import { type PopupBanner, readPopup } from "~/core/records/popup";
import { decimal, flag, idOf, listOf, object, type Raw, text } from "~/core/records/read";
import { useSiteState } from "~/core/siteState";
import { hasTabs } from "./homeLayouts";

/** Shortcut to a game or a game provider. `findGame` finds it by `category` and `code`. */
export type HomeGame = {
  id: string;
  name: string;
  category?: string;
  code?: string;
  image?: string;
  icon?: string;
  brandName?: string;
  providerLogo?: string;
  roundLogo?: string;
  type?: string;
};

/** A recent deposit or withdrawal of any player. The back office has masked the holder's name. */
export type LatestTransaction = { id: string; amount?: number; holder?: string; at?: string };

export type HomeInfo = { image?: string; title?: string };

export type HomeView = {
  hotGames: HomeGame[];
  newGames: HomeGame[];
  recommendedGames: HomeGame[];
  hotRecommendedGames: HomeGame[];
  info: HomeInfo[];
  lastDeposits: LatestTransaction[];
  lastWithdrawals: LatestTransaction[];
  /** Statistics of the site, shown as the back office sends them. */
  totalUsers?: string;
  totalBets?: string;
  showLottery: boolean;
  popup?: PopupBanner;
};

/** Appends a number to the second and each further entry with the same ID. */
const makeIdsUnique = <T extends { id: string }>(entries: T[]): T[] => {
  const seen = new Map<string, number>();
  return entries.map((entry) => {
    const count = seen.get(entry.id) ?? 0;
    seen.set(entry.id, count + 1);
    return count ? { ...entry, id: `${entry.id} ${count}` } : entry;
  });
};

const readGames = (value: unknown): HomeGame[] =>
  makeIdsUnique(
    listOf(value, (raw) => {
      const category = text(raw.category_slug);
      const code = text(raw.game_code) ?? text(raw.provider_code);
      const name = text(raw.game_name) ?? "";
      return {
        id: `${category} ${code} ${name}`,
        name,
        category,
        code,
        image: text(raw.img_src),
        icon: text(raw.game_icon),
        brandName: text(raw.brand_name),
        providerLogo: text(raw.provider_logo),
        roundLogo: text(raw.provider_logo_img_src),
        type: text(raw.game_type),
      };
    }),
  );

const readTransactions = (value: unknown): LatestTransaction[] =>
  makeIdsUnique(
    listOf(value, (raw) => {
      const amount = decimal(raw.amount);
      const [holder, at] = [text(raw.user_fund_accname), text(raw.created_at)];
      return {
        id: idOf(raw) ?? `${holder} ${at} ${amount}`,
        amount: amount === undefined ? undefined : Math.trunc(amount),
        holder,
        at,
      };
    }),
  );

export const readHomeView = (data: Raw): HomeView => ({
  hotGames: readGames(data.hotGames),
  newGames: readGames(data.new_games ?? data.newGames),
  recommendedGames: readGames(data.recommended_games),
  hotRecommendedGames: readGames(data.hot_recomend_games),
  info: listOf(data.homeInfoList, (raw) => {
    const info = { image: text(raw.image), title: title(raw.title) };
    return info.image || info.title ? info : undefined;
  }),
  lastDeposits: readTransactions(data.last_deposits),
  lastWithdrawals: readTransactions(data.last_withdrawals),
  totalUsers: text(data.total_users),
  totalBets: text(data.ttl_deposit),
  showLottery: flag(data.is_show_zud_lottery_results, true),
  popup: readPopup(data.popup_banner),
});

const fetchHomeView = () =>
  fetchData("getHomeView", (data) => {
    // An empty object may arrive as an empty list.
    const view = Array.isArray(data) ? {} : object(data);
    return view && readHomeView(view);
  });

const importSections = () => import("./homeSections");

export const loadSections = async () => {
  const sections = await importSections().catch(importSections);
  if (hasTabs(useSiteState.getState().config?.siteTemplateName)) await sections.loadTabs();
  return sections;
};

/** Loads the data and the code that shows it at the same time, because the page needs both. */
const loadHomeView = async () => {
  const [view, { renderSections }] = await Promise.all([fetchHomeView(), loadSections()]);
  return { view, renderSections };
};

/** Data of the home page. Refetched whenever the page opens, while the old data stays visible. */
export const useHomeView = () =>
  useQuery({ queryKey: ["getHomeView"], queryFn: loadHomeView, meta: publicData });
