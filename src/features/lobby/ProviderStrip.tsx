import { useEffect, useLayoutEffect, useRef } from "react";
import { MdBuild, MdChevronLeft, MdChevronRight } from "react-icons/md";
import { IconButton } from "~/controls/IconButton";
import { SmallLoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import type { GameRecord } from "~/core/records/game";
import { t } from "~/core/texts/texts";
import type { Lobby } from "~/games/routeGameEntry";
import { lobbyLooks, providerLogo } from "./lobbies";
import styles from "./ProviderStrip.module.css";

type Props = {
  lobby: Lobby;
  providers: GameRecord[];
  /** Slug of the provider whose games show. */
  chosen: string | undefined;
  onTap: (provider: GameRecord) => void;
};

/** The lobby's providers side by side. The chosen one leads when the strip appears, and after each choice. */
export function ProviderStrip({ lobby, providers, chosen, onTap }: Props) {
  const strip = useRef<HTMLUListElement>(null);
  const appeared = useRef(false);
  const { suffix } = lobbyLooks[lobby];

  const place = providers.findIndex(({ brandSlug }) => brandSlug === chosen);
  useLayoutEffect(() => {
    if (strip.current && place >= 0) scrollTo(strip.current, place, appeared.current);
  }, [place]);
  useEffect(() => {
    appeared.current = true;
    return () => {
      appeared.current = false;
    };
  }, []);

  const page = (forward: boolean) => {
    if (!strip.current) return;
    const { first, last } = visibleTabs(strip.current);
    scrollTo(strip.current, forward ? last : Math.max(0, first - 1), true);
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
                    address={providerLogo(lobby, provider)}
                    alt=""
                    waiting={<SmallLoadingIndicator />}
                    failed={<span />}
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
        onClick={() => page(false)}
      />
      <IconButton
        icon={MdChevronRight}
        label={t("More providers")}
        className={styles.forward}
        onClick={() => page(true)}
      />
    </div>
  );
}

/** All tabs are equally wide. */
const tabWidth = (strip: HTMLElement) => strip.firstElementChild?.getBoundingClientRect().width || 1;

const scrollTo = (strip: HTMLElement, place: number, gently: boolean) =>
  strip.scrollTo({ left: place * tabWidth(strip), behavior: gently ? "auto" : "instant" });

/** The first and the last tab between the arrows, also those seen in part. */
const visibleTabs = (strip: HTMLElement) => {
  const width = tabWidth(strip);
  const arrows = 40;
  // A tab doesn't count as seen for a single pixel.
  const first = Math.floor((strip.scrollLeft + 1) / width);
  const last = Math.ceil((strip.scrollLeft + strip.clientWidth - arrows - 1) / width) - 1;
  return { first, last: Math.min(last, strip.children.length - 1) };
};
