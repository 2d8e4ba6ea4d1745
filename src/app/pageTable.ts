/*
 * Maps every page name to the screen that shows it. Pages with a component of their own are listed
 * in `pageTable`, while the game categories are generated from `gamesPages` and share one
 * component with a different `slug`. Both parts are merged once when the module loads, and
 * `pageScreen` looks pages up in the result. The imports sit inside functions, so building the
 * table doesn't load any screen's code; some loaders also pass their import through `withTexts`
 * with the `guides` texts.
 */
import { type GamesPage, gamesPages, type Page, pageCategory } from "~/core/pages";
import { withTexts } from "~/core/texts/language";
import type { Lobby } from "~/games/resolveGameTap";
import { type LazyScreen, screenOf, startScreenOf } from "./Screen";

/**
 * The provider pages share one component and differ only in the `lobby` prop: `SlotsProvider` gets
 * "slots" and `FishProvider` gets "fish-hunter".
 */
const lobbyScreen = (kind: Lobby) =>
  screenOf(() => import("~/features/lobby/GameLobbyScreen"), "GameLobbyScreen", { lobby: kind });

/** Screens of all pages except the game categories, by the page's name. */
const pageTable: Record<Exclude<Page, GamesPage>, LazyScreen> = {
  Home: startScreenOf(() => import("~/features/home/HomePage"), "HomePage"),
  "Contact Us": screenOf(() => import("~/features/contact/ContactUsScreen"), "ContactUsScreen"),
  Deposit: screenOf(() => import("./FundsPage"), "FundsPage"),
  Info: screenOf(() => withTexts("guides", import("~/features/info/InfoPage")), "InfoPage"),
  SlotsProvider: lobbyScreen("slots"),
  FishProvider: lobbyScreen("fish-hunter"),
  playerReport: screenOf(() => import("~/features/history/BetHistoryPage"), "BetHistoryPage"),
  downloadPoker: screenOf(() => import("~/features/lobby/PokerAccountScreen"), "PokerAccountScreen"),
  "918KISS": screenOf(() => import("~/features/lobby/ExternalGameGuidePage"), "ExternalGameGuidePage"),
  InboxMemo: screenOf(() => import("~/features/contact/InboxMemo"), "InboxMemo"),
  ComplaintForm: screenOf(() => import("~/features/contact/ComplaintForm"), "ComplaintForm"),
  "Hasil Togel": screenOf(() => import("~/features/home/site/LotteryResultsScreen"), "LotteryResultsScreen"),
  Tutorials: screenOf(
    () => withTexts("guides", import("~/features/wallet/guide/CryptoGuide")),
    "CryptoGuide",
  ),
  webviewScreenPath: screenOf(() => import("./CustomMenuPage"), "CustomMenuPage"),
  Register: screenOf(() => import("~/features/auth/RegisterPage"), "RegisterPage"),
  ChangeUsernamePath: screenOf(() => import("~/features/auth/ForcedUserNamePage"), "ForcedUserNamePage"),
  ResetPasswordPath: screenOf(() => import("~/features/auth/ForcedPasswordPage"), "ForcedPasswordPage"),
  getPhoneNumber: screenOf(() => import("~/features/auth/ForcedDetailsPage"), "ForcedDetailsPage"),
  Promo: screenOf(() => import("~/features/promo/PromotionsPage"), "PromotionsPage"),
  userPromotion: screenOf(() => import("~/features/promo/MyPromotionPage"), "MyPromotionPage"),
  Referral: screenOf(() => import("~/features/promo/CommissionPage"), "CommissionPage"),
  ReferralDetails: screenOf(() => import("~/features/promo/DownlinePage"), "DownlinePage"),
  ReferralActivateForm: screenOf(
    () => withTexts("guides", import("~/features/promo/ReferralApplicationPage")),
    "ReferralApplicationPage",
  ),
  MemberLevelPath: screenOf(() => import("~/features/promo/MemberLevelPage"), "MemberLevelPage"),
  Password: screenOf(() => import("~/features/profile/ChangePasswordPage"), "ChangePasswordPage"),
  security: screenOf(() => import("~/features/auth/TwoFactorPage"), "TwoFactorPage"),
  ForgotResetPassword: screenOf(() => import("~/features/auth/PasswordResetPage"), "PasswordResetPage"),
};

/** All game categories use the same component. */
const gamesScreens = Object.fromEntries(
  gamesPages.map((page) => [
    page,
    screenOf(() => import("~/features/lobby/CategoryGamesPage"), "CategoryGamesPage", {
      slug: pageCategory(page) ?? "",
    }),
  ]),
) as Record<GamesPage, LazyScreen>;

/**
 * The two parts can't overlap, because the type of `pageTable` excludes the game categories. A new
 * page outside them fails type checking until it is listed there; a new game category needs no
 * entry, as it comes from `gamesPages`.
 */
const screens: Record<Page, LazyScreen> = { ...pageTable, ...gamesScreens };

/**
 * Returns the same object for a page on each call, so whatever state a `LazyScreen` keeps is
 * shared by all callers.
 */
export const pageScreen = (page: Page): LazyScreen => screens[page];
