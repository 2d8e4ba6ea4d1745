import type { ReactNode } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { CategoryIcon } from "~/games/CategoryIcon";
import { findGame, useGameCatalogue } from "~/games/gameCatalogue";
import { useGameTap } from "~/games/useGameTap";
import type { HomeGame } from "../homeView";
import styles from "./GameButton.module.css";

/** What a tap on the tile of a game does; nothing when the site no longer has the game. */
export const useOpenGame = ({ category, code }: HomeGame) => {
  const game = findGame(useGameCatalogue(), category, code);
  const tap = useGameTap("home");
  return game && (() => tap(game));
};

type Props = { game: HomeGame; className?: string; children: ReactNode };

/** The place of a tile: a button that starts the game, or else a picture only. */
export function GameButton({ game, className = "", children }: Props) {
  const open = useOpenGame(game);
  const Place = open ? "button" : "div";
  return (
    <Place
      className={`${styles.tile} ${className}`}
      aria-label={game.name || game.code}
      {...(open ? { type: "button", onClick: open } : { role: "img" })}
    >
      {children}
    </Place>
  );
}

/** Tells the kind of a game in place of its picture. */
export const CategoryMark = ({ category = "" }: { category: string | undefined }) => (
  <span className={styles.mark}>
    <CategoryIcon slug={category} />
  </span>
);

type PictureProps = {
  category: string | undefined;
  address: string | undefined;
  fit?: "cover" | "contain";
  className?: string;
};

/** The picture on a tile. */
export function TilePicture({ category, address, fit = "cover", className = "" }: PictureProps) {
  const mark = <CategoryMark category={category} />;
  return (
    <NetworkPicture
      className={`${styles.picture} ${className}`}
      address={address}
      alt=""
      fit={fit}
      waiting={mark}
      failed={mark}
    />
  );
}

/** The small mark of a provider; without a picture there is none. */
export function ProviderLogo({ address, size = 30 }: { address: string | undefined; size?: number }) {
  if (!address) return null;
  return (
    <NetworkPicture
      className={styles.logo}
      address={address}
      alt=""
      width={size}
      height={size}
      failed={<span />}
    />
  );
}
