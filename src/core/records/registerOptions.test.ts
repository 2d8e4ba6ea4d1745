import { expect, test } from "vitest";
import { readRegisterOptions } from "./registerOptions";

const bank = { bank_name: "Bank Central Asia", bank_code: "BCA", created_at: [] };
const wallet = { provider_name: "Pocket", img_src: "pocket.png" };
const needed = { is_register_need_acc: true, is_register_need_bank: "1", is_register_need_e_wallet: 1 };

test.each([
  ["lists", { banks: [bank], fund_methods: [wallet] }],
  ["objects", { banks: { BCA: bank, none: null }, fund_methods: { pocket: wallet } }],
])("`readRegisterOptions` reads banks and e-wallets that are sent as %s", (_, lists) => {
  expect(readRegisterOptions({ ...needed, ...lists })).toMatchObject({
    accountNeeded: true,
    banks: [{ name: "Bank Central Asia", code: "BCA" }],
    wallets: [{ name: "Pocket" }],
  });
});

test("the registration offers no banks if the site doesn't accept them, and hides an unneeded e-mail field", () => {
  const options = readRegisterOptions({
    ...needed,
    is_register_need_bank: false,
    banks: [bank],
    is_show_email: "0",
  });
  expect(options).toMatchObject({ banks: undefined, wallets: [], emailShown: false });
});

test("the registration shows the first or else the second name of a benefit, and no benefit without a name", () => {
  const promoTitles = { a: { name: "Welcome" }, b: { name: null, name_lang_2: "Selamat" }, c: {} };
  expect(readRegisterOptions({ promoTitles })?.benefits).toEqual(["Welcome", "Selamat"]);
});
