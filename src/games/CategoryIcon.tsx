/*
 * Maps a category slug to an icon that takes its size and colour from the surrounding text.
 */
import type { IconType } from "react-icons";
import {
  TbBallFootball,
  TbBroadcast,
  TbCards,
  TbCategory2,
  TbCherry,
  TbCube3dSphere,
  TbDeviceGamepad2,
  TbDice5,
  TbFeather,
  TbFish,
  TbGridDots,
  TbPokerChip,
  TbTicket,
} from "react-icons/tb";

const icons: Record<string, IconType> = {
  slots: TbCherry,
  live: TbBroadcast,
  sports: TbBallFootball,
  keno: TbGridDots,
  "3d-games": TbCube3dSphere,
  casino: TbPokerChip,
  "fish-hunter": TbFish,
  lottery: TbTicket,
  poker: TbCards,
  rng: TbDice5,
  others: TbCategory2,
  cockfight: TbFeather,
  "e-games": TbDeviceGamepad2,
};

export function CategoryIcon({ slug }: { slug: string }) {
  // A slug that isn't listed gets the same icon as "others", so new categories still render.
  const Icon = icons[slug] ?? TbCategory2;
  // Hidden from screen readers, so the surrounding element has to supply the name.
  return <Icon aria-hidden="true" />;
}
