const bank = (name: string, code: string) => ({
  bank_name: name,
  bank_name_slug: name.toLowerCase().replaceAll(" ", "-"),
  bank_code: code,
  url: "https://bank.example",
  bank_image: `${name.toLowerCase().replaceAll(" ", "-")}.png`,
  created_at: [],
  update_at: "2024-01-10 08:00:00",
  status: 1,
});
/** By their codes. */
export const banks = Object.fromEntries(
  [
    bank("Ocean Bank", "BCA"),
    bank("Monsoon Bank", "MDR"),
    bank("Lotus Bank", "BNI"),
    bank("Summit Bank", "BRI"),
    bank("Harbour And Islands Savings Bank", "HISB"),
  ].map((entry) => [entry.bank_code, entry]),
);

export const wallets = ["Pocket", "Kita Pay", "Senja Pay"].map((name) => ({
  provider_name: name,
  provider_name_slug: name.toLowerCase().replaceAll(" ", "-"),
  url: "https://wallet.example",
  img_src: `${name.toLowerCase().replaceAll(" ", "-")}.png`,
  created_at: "2024-01-10 08:00:00",
  update_at: "2024-01-10 08:00:00",
  status: 1,
}));

export const isProvider = (method: unknown, name: unknown) =>
  method === "7"
    ? wallets.some((wallet) => wallet.provider_name === name)
    : Object.values(banks).some((entry) => entry.bank_name === name);

/** What the site tells of the names that it takes. */
export const holderRule = {
  accname_requirement: {
    message: "Write the name with the letters A to Z, as your bank has it.",
    example: "Budi Hartono",
  },
  // As sites really have it: on a long name it keeps a browser busy for minutes.
  accname_regex: "/^(?!.* {2})([A-Za-z]+(?: [A-Za-z]+)*){2,50}$/",
};

export const isHolderName = (name: unknown) => /^[a-z]{1,255}( [a-z]+)*$/i.test(String(name ?? ""));
