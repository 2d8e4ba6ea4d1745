/*
 * Checks the two stages of address validation separately. `walletAddressError` runs synchronously
 * on form rules such as characters, length, repetition and network pattern, while
 * `hasInvalidChecksum` is awaited and detects typing errors that still look well-formed. The
 * addresses in `withChecksum` go through both stages, so each has to be genuine down to its last
 * character.
 */
import { expect, test } from "vitest";
import { errorText } from "~/core/fieldRules";
import { hasInvalidChecksum, walletAddressError } from "./walletAddress";

const tron = "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t";
const ethereum = "0xdAC17F958D2ee523a2206206994597C13D831ec7";
/**
 * The Ethereum address is left out because `hasInvalidChecksum` returns `false` for hex addresses,
 * so a damaged one would go unreported.
 */
const withChecksum: [network: string, address: string][] = [
  ["TRC20", tron],
  ["BTC", "1A1zP1eP5QGefi2DMPTfTL5SLmv7DivfNa"],
  ["BTC", "3J98t1WpEZ73CNmQviecrnyiWrnqRhWNLy"],
  ["BTC", "bc1qw508d6qejxtdg4y5r3zarvary0c5xw7kv8f3t4"],
  ["BTC", "BC1QW508D6QEJXTDG4Y5R3ZARVARY0C5XW7KV8F3T4"],
  ["BTC", "bc1p0xlxvlhemja6c4dqv22uapctqupfhlxm9h8z3k2e72q4k9hcz7vqzk5jj0"],
];
const unknown = "Please enter valid Wallet Address";
const formatInvalidMessage = (network: string) => `This isn't a valid ${network} address`;

test.each([
  ...withChecksum,
  ["ERC20", ethereum],
  ["BEP20", ethereum],
  // Addresses of other networks only get basic checks.
  ["XLM", "GA7QYNF7SOWQ3GLR2BGMZEHXAVIRZA4KVWLTJJFC7MGXUA74P7UJVSGZ"],
])("accepts the %s address %j", (network, address) => {
  expect(walletAddressError(address, network)).toBeUndefined();
});

// The rules run in order, which decides the error. The same Tron address twice is caught as a
// repetition, but two different ones (68 characters) get as far as the TRC20 pattern. 25 letters
// "a" can't be split into equal halves, so they reach the length check.
test.each([
  ["TRC20", ethereum, formatInvalidMessage("TRC20")],
  ["ERC20", tron, formatInvalidMessage("ERC20")],
  ["BTC", tron, formatInvalidMessage("BTC")],
  ["TRC20", tron.slice(0, -1), formatInvalidMessage("TRC20")],
  ["ERC20", ethereum.slice(0, -1), formatInvalidMessage("ERC20")],
  ["TRC20", tron + tron, unknown],
  ["TRC20", `${tron}TQn9Y2khEsLJW1ChVWFMSMeRDow5KcbLSE`, formatInvalidMessage("TRC20")],
  ["TRC20", `USDT TRC20 ${tron}`, unknown],
  ["XLM", "", unknown],
  ["XLM", "a".repeat(25), "Please enter at least 26 characters."],
  ["XLM", "ab".repeat(20), unknown],
  ["XLM", `b${"a".repeat(100)}`, unknown],
])("refuses the %s address %j with the error %j", (network, address, error) => {
  expect(errorText(walletAddressError(address, network))).toBe(error);
});

test.each(withChecksum)(
  "finds a missing or wrong character in the %s address %j",
  async (network, address) => {
    expect(await hasInvalidChecksum(address, network)).toBe(false);
    expect(await hasInvalidChecksum(address.slice(0, -1), network)).toBe(true);
    // The replacement has to differ from the character at index 20. In the capitalised address,
    // "R" becomes a lower-case "q", so it no longer matches the "BC1" pattern and fails the Base58
    // check instead.
    const other = address[20] === "q" ? "z" : "q";
    expect(await hasInvalidChecksum(address.slice(0, 20) + other + address.slice(21), network)).toBe(true);
  },
);

// With a case-insensitive prefix check, this address would be tested as Bech32 and reported as
// wrong.
test('doesn\'t treat a mixed-case address that starts with "Bc1" as a Bitcoin address', async () => {
  expect(await hasInvalidChecksum("Bc1mDq7YQ2nJvYb5Yw3sEJ8uKfAq4tRzVhXoPg6LrNkT", "SOL")).toBe(false);
});
