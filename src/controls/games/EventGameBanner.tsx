/*
 * Renders a banner button for the game of a running launch event, and nothing when no such game is
 * found. The game is worked out at each render from the catalogue, the event settings and the
 * site's currency. A click opens the slots lobby at the game's brand, then asks for the dialog
 * about how to play.
 */
import { useGameCatalogue } from "~/core/gameCatalogue";
import { runningEventGame } from "~/core/gameEvent";
import { openLobby } from "~/core/gamePages";
import { siteCurrency } from "~/core/money";
import { readGameLaunchEvent } from "~/core/records/providerSettings";
import { useSiteState } from "~/core/siteState";
import { staticBase } from "~/core/staticFiles";
import { NetworkPicture } from "../NetworkPicture";
import styles from "./EventGameBanner.module.css";
import { withGameDialogs } from "./loadGameDialogs";

/** Leads to the game of a running event; nothing without one. Where it stands is up to the page. */
export function EventGameBanner() {
  const catalogue = useGameCatalogue();
  const event = useSiteState((s) => s.providers.gameLaunchEvent);
  const siteEvent = useSiteState((s) => s.config?.gameLaunchEvent);
  // The event from `providers` wins; the one in the site's configuration is read only while that
  // is null or undefined.
  const game = runningEventGame(event ?? readGameLaunchEvent(siteEvent), siteCurrency(), catalogue);
  if (!game) return null;
  const open = () => {
    openLobby("slots", game.brandSlug);
    void withGameDialogs((dialogs) => dialogs.chooseHowToPlay(game));
  };
  return (
    <button type="button" className={styles.banner} aria-label={game.name} onClick={open}>
      <NetworkPicture
        className={styles.picture}
        address={`${staticBase()}/images/promo_cuti.webp`}
        alt=""
        failed={<b className={styles.name}>{game.name}</b>}
      />
    </button>
  );
}
