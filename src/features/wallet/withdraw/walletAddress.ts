import type { ValidationError } from "~/core/fieldRules";
import { t } from "~/core/texts/texts";

const minLength = 26;
const maxLength = 100;

const hex = /^0x[\da-f]{40}$/i;
const addressPatterns: Partial<Record<string, RegExp>> = {
  TRC20: /^T[1-9A-Za-z]{33}$/,
  ERC20: hex,
  BEP20: hex,
  // QR codes often contain "bc1" addresses in capitals.
  BTC: /^(?:[13][1-9A-Za-z]{25,33}|bc1(?:[a-z\d]{39}|[a-z\d]{59})|BC1(?:[A-Z\d]{39}|[A-Z\d]{59}))$/,
};

export const invalidAddressError = (network: string): ValidationError => ({
  message: t("This isn't a valid {network} address", { network }),
});

/**
 * Validates a wallet address. Characters other than letters and digits are refused instead of removed, because crypto
 * payments can't be reversed.
 */
export const walletAddressError = (address: string, network = ""): ValidationError | undefined => {
  // The last condition detects an address that was pasted twice.
  if (!/^[a-z\d]+$/i.test(address) || address.length > maxLength || /^(.+)\1$/.test(address))
    return "Please enter valid Wallet Address";
  if (address.length < minLength) return "Please enter at least 26 characters.";
  return addressPatterns[network]?.test(address) === false ? invalidAddressError(network) : undefined;
};

const base58 = "123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz";
const bech32 = "qpzry9x8gf2tvdw0s3jn54khce6mua7l";

const sha256 = async (bytes: Uint8Array<ArrayBuffer>) =>
  new Uint8Array(await crypto.subtle.digest("SHA-256", bytes));

/** An address has 25 bytes. The last four have to match the start of the checksum of the first 21. */
const hasValidBase58Checksum = async (address: string) => {
  const digits = [...address].map((letter) => base58.indexOf(letter));
  const number = digits.reduce((sum, digit) => sum * 58n + BigInt(digit), 0n);
  const bytes = Uint8Array.from(number.toString(16).padStart(50, "0").match(/../g) ?? [], (byte) =>
    Number.parseInt(byte, 16),
  );
  const sum = await sha256(await sha256(bytes.slice(0, 21)));
  return !digits.includes(-1) && bytes.length === 25 && bytes.slice(21).every((byte, i) => byte === sum[i]);
};

const bech32Generators = [0x3b6a57b2, 0x26508e6d, 0x1ea119fa, 0x3d4233dd, 0x2a1462b3];

/** The last six characters are a checksum. For a valid address, the remainder is one of two constants. */
const hasValidBech32Checksum = (address: string) => {
  const digits = [...address.slice(3).toLowerCase()].map((letter) => bech32.indexOf(letter));
  const remainder = [3, 3, 0, 2, 3, ...digits].reduce(
    (sum, digit) =>
      bech32Generators.reduce(
        (next, step, bit) => ((sum >> (25 + bit)) & 1 ? next ^ step : next),
        ((sum & 0x1ffffff) << 5) ^ digit,
      ),
    1,
  );
  return !digits.includes(-1) && (remainder === 1 || remainder === 0x2bc830a3);
};

/**
 * Whether the checksum shows that a character is missing or wrong. Returns `false` for addresses without a known
 * checksum.
 */
export const hasInvalidChecksum = async (address: string, network = ""): Promise<boolean> => {
  // Bitcoin addresses that start with "bc1" never mix upper and lower case.
  if (/^(bc1[a-z\d]+|BC1[A-Z\d]+)$/.test(address)) return !hasValidBech32Checksum(address);
  const hasChecksum = !!addressPatterns[network] && !hex.test(address);
  // Over plain HTTP, `crypto.subtle` is missing, so the checksum isn't verified.
  return hasChecksum && !!crypto.subtle && !(await hasValidBase58Checksum(address));
};
