/*
 * Connects the running event with the catalogue and shows a banner if a matching game is found.
 * The event and the catalogue come from the site state, so the banner can appear or disappear when
 * that data is reloaded.
 */
import { NetworkPicture } from "~/controls/NetworkPicture";
import { siteCurrency } from "~/core/amounts";
import { readGameLaunchEvent } from "~/core/records/providerSettings";
import { useSiteState } from "~/core/siteState";
import { staticBase } from "~/core/staticFiles";
import styles from "./EventGameBanner.module.css";
import { useGameCatalogue } from "./gameCatalogue";
import { findEventGame } from "./gameEvent";
import { openLobby } from "./gamePages";
import { withGameDialogs } from "./loadGameDialogs";

/**
 * Banner for the game of a running event. A tap opens the game's launch dialog. Renders nothing without an event. The
 * parent element sets the position.
 */
export function EventGameBanner() {
  const catalogue = useGameCatalogue();
  const event = useSiteState((s) => s.providers.gameLaunchEvent);
  const siteEvent = useSiteState((s) => s.config?.gameLaunchEvent);
  // The event from the provider settings wins. The one in the site's config is read only if the
  // first is null or undefined.
  const game = findEventGame(event ?? readGameLaunchEvent(siteEvent), siteCurrency(), catalogue);
  if (!game) return null;
  const open = () => {
    // Opens the lobby of the game's provider first, then the launch dialog without waiting for it.
    openLobby("slots", game.brandSlug);
    void withGameDialogs((dialogs) => dialogs.openLaunchDialog(game));
  };
  return (
    <button type="button" className={styles.banner} aria-label={game.name} onClick={open}>
      <NetworkPicture
        className={styles.picture}
        url={`${staticBase()}/images/promo_cuti.webp`}
        alt=""
        fallback={<b className={styles.name}>{game.name}</b>}
      />
    </button>
  );
}
