import type { ReactNode } from "react";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { CategoryIcon } from "~/games/CategoryIcon";
import { findGame, useGameCatalogue } from "~/games/gameCatalogue";
import { useGameTap } from "~/games/useGameTap";
import type { HomeGame } from "../homeView";
import styles from "./GameButton.module.css";

/** Returns a function that opens the game, or `undefined` if the site no longer has the game. */
export const useOpenGame = ({ category, code }: HomeGame) => {
  const game = findGame(useGameCatalogue(), category, code);
  const tap = useGameTap("home");
  return game && (() => tap(game));
};

type Props = { game: HomeGame; className?: string; children: ReactNode };

/** A tile that opens its game. If the site no longer has the game, the tile is only an image. */
export function GameButton({ game, className = "", children }: Props) {
  const open = useOpenGame(game);
  const Tag = open ? "button" : "div";
  return (
    <Tag
      className={`${styles.tile} ${className}`}
      aria-label={game.name || game.code}
      {...(open ? { type: "button", onClick: open } : { role: "img" })}
    >
      {children}
    </Tag>
  );
}

/** Category icon, shown until an image has loaded, or instead of a missing image. */
export const CategoryPlaceholder = ({ category = "" }: { category: string | undefined }) => (
  <span className={styles.placeholder}>
    <CategoryIcon slug={category} />
  </span>
);

type PictureProps = {
  category: string | undefined;
  url: string | undefined;
  fit?: "cover" | "contain";
  className?: string;
};

export function TilePicture({ category, url, fit = "cover", className = "" }: PictureProps) {
  const placeholder = <CategoryPlaceholder category={category} />;
  return (
    <NetworkPicture
      className={`${styles.picture} ${className}`}
      url={url}
      alt=""
      fit={fit}
      placeholder={placeholder}
      fallback={placeholder}
    />
  );
}

/** Small logo of a game provider. Renders nothing if there is no URL. */
export function ProviderLogo({ url, size = 30 }: { url: string | undefined; size?: number }) {
  if (!url) return null;
  return (
    <NetworkPicture className={styles.logo} url={url} alt="" width={size} height={size} fallback={<span />} />
  );
}
