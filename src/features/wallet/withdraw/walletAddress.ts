import type { Fault } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";

const shortest = 26;
const longest = 100;

const hex = /^0x[\da-f]{40}$/i;
/** How addresses look on the networks that the client knows. */
const addressPatterns: Partial<Record<string, RegExp>> = {
  TRC20: /^T[1-9A-Za-z]{33}$/,
  ERC20: hex,
  BEP20: hex,
  // QR codes write addresses that begin with "bc1" in capitals.
  BTC: /^(?:[13][1-9A-Za-z]{25,33}|bc1(?:[a-z\d]{39}|[a-z\d]{59})|BC1(?:[A-Z\d]{39}|[A-Z\d]{59}))$/,
};

export const invalidAddressFault = (network: string): Fault => ({
  said: t("This isn't a valid {network} address", { network }),
});

/** Nobody can call coins back: an address that holds anything else is refused, not tidied. */
export const walletAddressFault = (address: string, network = ""): Fault | undefined => {
  // The last test finds an address that was pasted twice.
  if (!/^[a-z\d]+$/i.test(address) || address.length > longest || /^(.+)\1$/.test(address))
    return "Please enter valid Wallet Address";
  if (address.length < shortest) return "Please enter at least 26 characters.";
  return addressPatterns[network]?.test(address) === false ? invalidAddressFault(network) : undefined;
};

const base58 = "123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz";
const bech32 = "qpzry9x8gf2tvdw0s3jn54khce6mua7l";

const sha256 = async (bytes: Uint8Array<ArrayBuffer>) =>
  new Uint8Array(await crypto.subtle.digest("SHA-256", bytes));

/** 25 bytes, of which the last four are the start of a sum over the others. */
const hasValidBase58Checksum = async (address: string) => {
  const places = [...address].map((letter) => base58.indexOf(letter));
  const number = places.reduce((sum, place) => sum * 58n + BigInt(place), 0n);
  const bytes = Uint8Array.from(number.toString(16).padStart(50, "0").match(/../g) ?? [], (byte) =>
    Number.parseInt(byte, 16),
  );
  const sum = await sha256(await sha256(bytes.slice(0, 21)));
  return !places.includes(-1) && bytes.length === 25 && bytes.slice(21).every((byte, i) => byte === sum[i]);
};

const bech32Generators = [0x3b6a57b2, 0x26508e6d, 0x1ea119fa, 0x3d4233dd, 0x2a1462b3];

/** In a right address the last six letters make the remainder one of these two numbers. */
const hasValidBech32Checksum = (address: string) => {
  const places = [...address.slice(3).toLowerCase()].map((letter) => bech32.indexOf(letter));
  const remainder = [3, 3, 0, 2, 3, ...places].reduce(
    (sum, place) =>
      bech32Generators.reduce(
        (next, step, bit) => ((sum >> (25 + bit)) & 1 ? next ^ step : next),
        ((sum & 0x1ffffff) << 5) ^ place,
      ),
    1,
  );
  return !places.includes(-1) && (remainder === 1 || remainder === 0x2bc830a3);
};

/** Whether a letter is missing or wrong. Not every network's addresses tell. */
export const isMistyped = async (address: string, network = ""): Promise<boolean> => {
  // With capitals and small letters mixed, "bc1" begins an address of another kind.
  if (/^(bc1[a-z\d]+|BC1[A-Z\d]+)$/.test(address)) return !hasValidBech32Checksum(address);
  const tells = !!addressPatterns[network] && !hex.test(address);
  // Without https a browser can't work out such sums.
  return tells && !!crypto.subtle && !(await hasValidBase58Checksum(address));
};
