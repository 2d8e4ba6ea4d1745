/*
 * Draws simplified square flags as SVG on a 40 by 40 grid. The shapes are built once when the
 * module loads, and `Flag` only picks one by name.
 */
import type { ReactNode } from "react";
import type { FlagName } from "~/core/texts/languages";

/**
 * Returns the points of a star, alternating between outer tips and inner corners at 0.4 of the
 * radius, starting at the top. For example, `star(20, 20, 12)` starts with "20.00,8.00
 * 22.82,16.12".
 */
const star = (x: number, y: number, r: number, points = 5) =>
  Array.from({ length: 2 * points }, (_, i) => {
    const radius = i % 2 ? r * 0.4 : r;
    const angle = (Math.PI * i) / points - Math.PI / 2;
    return `${(x + radius * Math.cos(angle)).toFixed(2)},${(y + radius * Math.sin(angle)).toFixed(2)}`;
  }).join(" ");

const stripes = (colours: string[]) => {
  // Two colours give stripes 20 high at 0 and 20. The extra 0.1 below overlaps the next stripe, so
  // no gap shows between them.
  const height = 40 / colours.length;
  return colours
    .map((colour, i) => ({ colour, y: i * height }))
    .map(({ colour, y }) => <rect key={y} y={y} width="40" height={height + 0.1} fill={colour} />);
};

const flags = {
  indonesia: stripes(["#e70011", "#fff"]),
  thailand: stripes(["#a51931", "#f4f5f8", "#2d2a4a", "#2d2a4a", "#f4f5f8", "#a51931"]),
  vietnam: (
    <>
      <rect width="40" height="40" fill="#da251d" />
      <polygon points={star(20, 20, 12)} fill="#ff0" />
    </>
  ),
  malaysia: (
    <>
      {stripes(Array.from({ length: 14 }, (_, i) => (i % 2 ? "#fff" : "#c00")))}
      <rect width="24" height="22.9" fill="#006" />
      <path d="M13 5.5a6.5 6.5 0 1 0 0 12 5.5 5.5 0 1 1 0-12" fill="#fc0" />
      <polygon points={star(15.5, 11.5, 4.5, 8)} fill="#fc0" />
    </>
  ),
} satisfies Record<FlagName, ReactNode>;

export function Flag({ country, className }: { country: FlagName; className?: string }) {
  return (
    <svg className={className} viewBox="0 0 40 40" aria-hidden="true">
      {flags[country]}
    </svg>
  );
}
