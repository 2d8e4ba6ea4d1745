import { crc32, deflateSync } from "node:zlib";

/** Capitals and digits, three dots wide and five high: each row of a letter is one digit of 0 to 7. */
const letters: Record<string, string> = {
  ...{ A: "25755", B: "65656", C: "34443", D: "65556", E: "74647", F: "74644", G: "34553", H: "55755" },
  ...{ I: "72227", J: "11152", K: "55655", L: "44447", M: "57755", N: "65555", O: "25552", P: "65644" },
  ...{ Q: "25563", R: "65655", S: "34216", T: "72222", U: "55557", V: "55552", W: "55775", X: "55255" },
  ...{ Y: "55222", Z: "71247", 0: "75557", 1: "26227", 2: "61247", 3: "61216", 4: "55711", 5: "74616" },
  ...{ 6: "34757", 7: "71222", 8: "75757", 9: "75716" },
};

const chunk = (type: string, data: Buffer) => {
  const body = Buffer.concat([Buffer.from(type, "latin1"), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
};

/** A number that a text always gets again. */
export const numberOf = (text: string): number => {
  let sum = 7;
  for (const letter of text) sum = (sum * 31 + letter.charCodeAt(0)) % 9973;
  return sum;
};

/** Rather dark, so that white text stands out. */
const colourOf = (text: string, light: number): [number, number, number] => {
  const turn = (numberOf(text) % 360) / 60;
  const part = (shift: number) => Math.min(1, Math.max(0, Math.abs(((turn + shift) % 6) - 3) - 1));
  return [part(0), part(4), part(2)].map((value) => Math.round((0.3 + 0.7 * value) * light)) as [
    number,
    number,
    number,
  ];
};

/** The words of a name, in as few lines as stay readable. */
const linesOf = (name: string): string[] => {
  const words = name.toUpperCase().match(/[A-Z0-9]+/g) ?? [];
  const lines: string[] = [];
  for (const word of words) {
    const last = lines.at(-1);
    if (last !== undefined && last.length + word.length < 9) lines[lines.length - 1] = `${last} ${word}`;
    else lines.push(word.slice(0, 12));
  }
  return lines.slice(0, 5);
};

/** A picture in one colour with the name on it, as small PNG file. */
export const paint = (name: string, width = 220, height = width): Buffer => {
  // One byte a row for the filter, then two bits a dot: ground, letters.
  const stride = 1 + Math.ceil(width / 4);
  const dots = Buffer.alloc(stride * height);
  const lines = linesOf(name);
  const longest = Math.max(1, ...lines.map((line) => line.length));
  const size = Math.max(
    1,
    Math.floor(Math.min((width * 0.9) / (longest * 4), (height * 0.8) / (lines.length * 7))),
  );
  const top = Math.floor((height - lines.length * 7 * size) / 2) + size;
  for (const [row, line] of lines.entries()) {
    const left = Math.floor((width - (line.length * 4 - 1) * size) / 2);
    for (let y = 0; y < 5 * size; y++)
      for (let x = 0; x < line.length * 4 * size; x++) {
        const column = Math.floor(x / size);
        const bits = Number(letters[line[column >> 2] ?? ""]?.[Math.floor(y / size)] ?? 0);
        if (((bits << 1) >> (3 - (column & 3))) & 1) {
          const place = left + x;
          const at = (top + row * 7 * size + y) * stride + 1 + (place >> 2);
          dots[at] = (dots[at] ?? 0) | (1 << (6 - (place & 3) * 2));
        }
      }
  }
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 2, 3, 0, 0, 0]);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  return Buffer.concat([
    Buffer.from("\x89PNG\r\n\x1a\n", "latin1"),
    chunk("IHDR", header),
    chunk("PLTE", Buffer.from([...colourOf(name, 150), 255, 255, 255])),
    chunk("IDAT", deflateSync(dots)),
    chunk("IEND", Buffer.alloc(0)),
  ]);
};
