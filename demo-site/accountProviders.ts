const createBank = (name: string, code: string) => ({
  bank_name: name,
  bank_name_slug: name.toLowerCase().replaceAll(" ", "-"),
  bank_code: code,
  url: "https://bank.example",
  bank_image: `${name.toLowerCase().replaceAll(" ", "-")}.png`,
  created_at: [],
  update_at: "2024-01-10 08:00:00",
  status: 1,
});
/** Banks by code. */
export const banks = Object.fromEntries(
  [
    createBank("Ocean Bank", "BCA"),
    createBank("Monsoon Bank", "MDR"),
    createBank("Lotus Bank", "BNI"),
    createBank("Summit Bank", "BRI"),
    createBank("Harbour And Islands Savings Bank", "HISB"),
  ].map((entry) => [entry.bank_code, entry]),
);

export const eWallets = ["Pocket", "Kita Pay", "Senja Pay"].map((name) => ({
  provider_name: name,
  provider_name_slug: name.toLowerCase().replaceAll(" ", "-"),
  url: "https://wallet.example",
  img_src: `${name.toLowerCase().replaceAll(" ", "-")}.png`,
  created_at: "2024-01-10 08:00:00",
  update_at: "2024-01-10 08:00:00",
  status: 1,
}));

export const isKnownProvider = (method: unknown, name: unknown) =>
  method === "7"
    ? eWallets.some((wallet) => wallet.provider_name === name)
    : Object.values(banks).some((entry) => entry.bank_name === name);

/** Rule for the names of account holders, as the site sends it. */
export const holderNameRule = {
  accname_requirement: {
    message: "Write the name with the letters A to Z, as your bank has it.",
    example: "Budi Hartono",
  },
  // Some real sites send this pattern. Browsers may need minutes to reject a long invalid name with it.
  accname_regex: "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/",
};

export const isValidHolderName = (name: unknown) => /^[a-z]{1,255}( [a-z]+)*$/i.test(String(name ?? ""));
