/*
 * Shows the providers as a row of tabs that scrolls sideways, also with two arrow buttons, and
 * marks the chosen one. Positions are calculated from the width of the first tab, so the tabs must
 * be equally wide, without gaps between them. Scrolling works directly on the list element through
 * a ref and needs no state.
 */
import { useEffect, useLayoutEffect, useRef } from "react";
import { MdBuild, MdChevronLeft, MdChevronRight } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import type { GameRecord } from "~/core/records/game";
import { t } from "~/core/texts/texts";
import type { Lobby } from "~/games/resolveGameTap";
import { lobbySettings, providerLogoUrl } from "./lobbies";
import styles from "./ProviderStrip.module.css";

type Props = {
  lobby: Lobby;
  providers: GameRecord[];
  /** Slug of the provider whose games are shown. */
  chosen: string | undefined;
  onTap: (provider: GameRecord) => void;
};

/**
 * Horizontal list of the lobby's providers. Scrolls to the chosen provider when the list appears and after each choice.
 */
export function ProviderStrip({ lobby, providers, chosen, onTap }: Props) {
  const strip = useRef<HTMLUListElement>(null);
  const hasAppeared = useRef(false);
  const { suffix } = lobbySettings[lobby];

  // This is -1 if the chosen provider isn't in the list, and the strip then stays where it is. If
  // several entries share the slug, the first one counts.
  const chosenIndex = providers.findIndex(({ brandSlug }) => brandSlug === chosen);
  // Runs before the browser paints, so the strip appears already scrolled. It depends on the index
  // and not on the array, so a reloaded list in the same order doesn't take the player back to the
  // chosen tab.
  useLayoutEffect(() => {
    if (strip.current && chosenIndex >= 0) scrollToTab(strip.current, chosenIndex, hasAppeared.current);
  }, [chosenIndex]);
  // Runs after the layout effect above, which therefore still sees false the first time and jumps
  // without animation.
  useEffect(() => {
    hasAppeared.current = true;
    return () => {
      hasAppeared.current = false;
    };
  }, []);

  const scrollPage = (forward: boolean) => {
    if (!strip.current) return;
    const { first, last } = findVisibleTabs(strip.current);
    // Forward, the last visible tab becomes the first one, so a tab that was cut off is shown from
    // its start.
    scrollToTab(strip.current, forward ? last : Math.max(0, first - 1), true);
  };

  return (
    <div className={`${styles.strip} ${lobby === "fish-hunter" ? styles.fish : ""}`}>
      <ul ref={strip} className={styles.tabs}>
        {providers.map((provider) => {
          const name = provider.displayName ?? provider.name;
          return (
            <li key={`${provider.brandSlug} ${provider.code}`}>
              <button
                type="button"
                className={styles.tab}
                aria-pressed={provider.brandSlug === chosen}
                onClick={() => onTap(provider)}
              >
                <span className={styles.logoPlace}>
                  <NetworkPicture
                    className={styles.logo}
                    url={providerLogoUrl(lobby, provider)}
                    alt=""
                    placeholder={<SmallLoadingIndicator />}
                    fallback={<span />}
                  />
                  {provider.maintenance && (
                    <span className={styles.closed}>
                      <MdBuild aria-hidden="true" /> <span>{t("Maintenance")}</span>
                    </span>
                  )}
                </span>
                <span className={styles.name}>{suffix ? `${name} ${t(suffix)}` : name}</span>
              </button>
            </li>
          );
        })}
      </ul>
      <IconButton
        icon={MdChevronLeft}
        label={t("Earlier providers")}
        className={styles.back}
        onClick={() => scrollPage(false)}
      />
      <IconButton
        icon={MdChevronRight}
        label={t("More providers")}
        className={styles.forward}
        onClick={() => scrollPage(true)}
      />
    </div>
  );
}

/** All tabs have the same width. */
const tabWidth = (strip: HTMLElement) => strip.firstElementChild?.getBoundingClientRect().width || 1;

/**
 * "auto" follows the `scroll-behavior` of the styles, while "instant" overrides it.
 */
const scrollToTab = (strip: HTMLElement, index: number, smooth: boolean) =>
  strip.scrollTo({ left: index * tabWidth(strip), behavior: smooth ? "auto" : "instant" });

/** Indexes of the first and the last tab between the arrows, including partly visible ones. */
const findVisibleTabs = (strip: HTMLElement) => {
  const width = tabWidth(strip);
  const arrows = 40;
  // A tab with only one visible pixel doesn't count.
  const first = Math.floor((strip.scrollLeft + 1) / width);
  // With tabs 100 wide, `scrollLeft` 0 and `clientWidth` 360, this is ceil(319 / 100) - 1 = 3, the
  // tab of which 20 pixels show before the arrow.
  const last = Math.ceil((strip.scrollLeft + strip.clientWidth - arrows - 1) / width) - 1;
  // If there are only two such tabs, the calculated 3 is reduced to 1.
  return { first, last: Math.min(last, strip.children.length - 1) };
};
