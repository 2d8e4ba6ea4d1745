/**
 * Builds SVG markup for casino pictures as strings, from a few helpers that draw wedges, wheels,
 * chips, cards and balls. Positions on a circle are given as fractions of a turn around the centre
 * at 64 64, starting at the top and going clockwise: a quarter turn with radius 20 gives "84.0
 * 64.0". Gradients are referenced by ID, so each picture has to contain the definitions that its
 * shapes use. Later elements cover earlier ones, which makes the order within each string
 * important.
 */
const getPoint = (turn: number, radius: number) =>
  `${(64 + radius * Math.sin(turn * 2 * Math.PI)).toFixed(1)} ${(64 - radius * Math.cos(turn * 2 * Math.PI)).toFixed(1)}`;

/** Part of a ring. `from` and `to` are fractions of a full turn. */
const drawWedge = (from: number, to: number, inner: number, outer: number, fill: string) =>
  `<path fill="${fill}" d="M${getPoint(from, outer)}A${outer} ${outer} 0 0 1 ${getPoint(to, outer)}L${getPoint(to, inner)}A${inner} ${inner} 0 0 0 ${getPoint(from, inner)}Z"/>`;

/**
 * Every motif that fills with `url(#gold)` has to include this definition once, as the wheels and
 * the medal do.
 */
const gold = `<linearGradient id="gold" x2=".6" y2="1"><stop stop-color="#fff1a8"/><stop offset=".45" stop-color="#f7b52c"/><stop offset="1" stop-color="#a85a08"/></linearGradient>`;
/**
 * A white highlight at the upper left fades out halfway, then the edge darkens, because a stop
 * without a colour is black. It's laid over finished shapes to make them look round.
 */
const shine = `<radialGradient id="shine" cx=".35" cy=".2" r=".9"><stop stop-color="#fff" stop-opacity=".55"/><stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-opacity=".35"/></radialGradient>`;

/**
 * `pockets` should be a multiple of the number of colours. With 17 pockets and two colours, the
 * last and the first pocket would be neighbours of the same colour.
 */
const drawWheel = (colours: string[], pockets: number) => {
  // With 18 pockets, each wedge covers 20 degrees. The arcs in `drawWedge` take the short way
  // round, so a wedge has to stay below half a turn.
  const rings = Array.from({ length: pockets }, (_, index) =>
    drawWedge(index / pockets, (index + 1) / pockets, 20, 52, colours[index % colours.length] ?? ""),
  );
  // The extra 0.125 turns the spokes to the diagonals. `getPoint` returns "83.1 44.9" for the
  // first knob, and replacing the space splits this pair into the attributes `cx` and `cy`.
  const spokes = Array.from(
    { length: 4 },
    (_, index) =>
      `<path d="M64 64L${getPoint(index / 4 + 0.125, 26)}" stroke="url(#gold)" stroke-width="6" stroke-linecap="round"/><circle cx="${getPoint(index / 4 + 0.125, 27).replace(" ", '" cy="')}" r="5" fill="url(#gold)"/>`,
  );
  // The pockets start at radius 20, and the hub of radius 24 hides their inner ends. The white
  // ball comes after the shine, so it isn't shaded.
  return `${gold}${shine}<circle cx="64" cy="64" r="62" fill="#6b2a0c"/><circle cx="64" cy="64" r="60" fill="url(#gold)"/><circle cx="64" cy="64" r="54" fill="#4a1a07"/>${rings.join("")}
<circle cx="64" cy="64" r="38" fill="none" stroke="#ffe08a" stroke-width="1.5"/><circle cx="64" cy="64" r="24" fill="#7a3410"/>${spokes.join("")}<circle cx="64" cy="64" r="10" fill="url(#gold)"/><circle cx="64" cy="64" r="54" fill="url(#shine)"/><circle cx="88" cy="28" r="6" fill="#fff" stroke="#8b93a5" stroke-width="1.5"/>`;
};

const drawChip = (colour: string) => {
  // Each stripe is centred on a sixth of the turn and about 25 degrees wide. The first starts at
  // -0.035, just left of the top.
  const stripes = Array.from({ length: 6 }, (_, index) =>
    drawWedge(index / 6 - 0.035, index / 6 + 0.035, 44, 60, "#fff"),
  );
  // The shadow is 3 units lower than the chip and ends at 127, still inside the square.
  return `${shine}<circle cx="64" cy="67" r="60" fill="#0005"/><circle cx="64" cy="64" r="60" fill="${colour}"/>${stripes.join("")}<circle cx="64" cy="64" r="42" fill="#fff"/><circle cx="64" cy="64" r="38" fill="${colour}"/><path fill="#ffd95a" d="M64 36l7.6 17.6 19 1.7-14.4 12.6 4.3 18.7L64 76.700l-16.500 9.900 4.300-18.700L37.400 55.300l19-1.700z"/><circle cx="64" cy="64" r="60" fill="url(#shine)"/>`;
};

/**
 * The suits are centred on 0 0, so that `drawCard` can scale and rotate them before moving them
 * into place.
 */
const hearts = `M0 10C-14 0-11-9-5.500-9-2.500-9-.6-7 0-5 .6-7 2.500-9 5.500-9 11-9 14 0 0 10Z`;
const spades = `M0-11C14-1 12 7 6 7 4 7 2 6 1 4.500L3 11H-3L-1 4.500C-2 6-4 7-6 7-12 7-14-1 0-11Z`;

/**
 * The pivot at 64 150 is below the picture, so different angles spread the cards like a fan held
 * at the bottom.
 */
const drawCard = (turn: number, suit: string, colour: string) =>
  `<g transform="rotate(${turn} 64 150)"><rect x="34" y="17" width="60" height="86" rx="8" fill="#0004"/><rect x="34" y="14" width="60" height="86" rx="8" fill="url(#paper)" stroke="#b9c0d0"/><g fill="${colour}"><path d="${suit}" transform="translate(64 58) scale(1.900)"/><path d="${suit}" transform="translate(45 27) scale(.7)"/><path d="${suit}" transform="translate(83 87) rotate(180) scale(.7)"/></g></g>`;

/**
 * The right card is drawn last and lies on top. The three cards share one definition of `paper`.
 */
const cards = `<linearGradient id="paper" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#dfe4f0"/></linearGradient>${drawCard(-19, spades, "#1d2233")}${drawCard(0, hearts, "#e3122d")}${drawCard(19, spades, "#1d2233")}`;

/** SVG paths of digits, centred on 0 0 and about 14 units wide. */
const digits = {
  three: "M-6-9Q7-13 6-4 5 0-1 0 7 0 7 5 6 12-7 9",
  five: "M6-10H-5L-6-1Q7-5 7 4 6 12-7 9",
  seven: "M-7-10H7L-2 11",
};

/**
 * The ball needs `shine` in the same picture. Its digit is a stroked path, so no font is involved.
 */
const drawBall = (x: number, y: number, colour: string, digit: string) =>
  `<g transform="translate(${x} ${y})"><circle r="34" cy="3" fill="#0004"/><circle r="34" fill="${colour}"/><circle r="19" fill="#fff"/><path d="${digit}" fill="none" stroke="#1d2233" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/><circle r="34" fill="url(#shine)"/></g>`;

/** SVG elements of motifs that the icon set lacks. They are drawn on a square of 128 units, like the icon set. */
export const casinoMotifs: Record<string, string> = {
  "lottery-balls": `${shine}${drawBall(64, 38, "#ffb81f", digits.five)}${drawBall(36, 88, "#e3122d", digits.seven)}${drawBall(92, 88, "#1d7fe0", digits.three)}`,
  roulette: drawWheel(["#d3122c", "#15161d"], 18),
  "fortune-wheel": drawWheel(["#e5263c", "#ffb81f", "#1fa84f", "#1f7fe0", "#8a35d6"], 10),
  "red-chip": drawChip("#d3122c"),
  "blue-chip": drawChip("#1d5fd0"),
  cards,
  player: `<linearGradient id="white" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#d5dcf2"/></linearGradient><circle cx="64" cy="42" r="27" fill="url(#white)"/><path fill="url(#white)" d="M10 122Q12 78 64 78 116 78 118 122 92 134 64 134 36 134 10 122Z"/>`,
  // The client shows the number of the next member level on this medal.
  "blank-medal": `${gold}<path fill="#1d5fd0" d="M30 2h28l14 50H48z"/><path fill="#3f86f2" d="M98 2H70L56 52h24z"/><circle cx="64" cy="86" r="40" fill="url(#gold)"/><circle cx="64" cy="86" r="31" fill="#ffe59a" stroke="#c77a12" stroke-width="2"/>`,
};
