import { expect, test } from "vitest";
import { readCommonViewData } from "./commonViewData";
import { readProviderSettings } from "./providerSettings";
import { date, decimal, flag, idOf, integer, list, text } from "./read";

const readers = { text, integer, decimal, flag, idOf, list };

test.each([
  ["text", 12, "12"],
  ["integer", "42", 42],
  ["integer", " -7 ", -7],
  ["decimal", "0.50", 0.5],
  ["flag", "true", true],
  ["flag", 0, false],
  ["idOf", { id: 7 }, "7"],
  ["idOf", { id: { $oid: "a1" } }, "a1"],
  ["idOf", { _id: { $oid: "a1" } }, "a1"],
  ["idOf", { id: null, _id: "a1" }, "a1"],
  ["list", { a: 1, b: 2 }, [1, 2]],
  ["list", null, []],
] as const)("`%s` converts %j to `%j`", (name, value, expected) => {
  expect((readers[name] as (value: unknown) => unknown)(value)).toEqual(expected);
});

test.each([
  ["text", "null"],
  ["text", ""],
  ["text", { a: 1 }],
  ["integer", "4.5"],
  ["integer", "12abc"],
  ["decimal", ""],
  ["flag", "yes"],
] as const)("`%s` returns `undefined` for the invalid value %j", (name, value) => {
  expect(readers[name](value)).toBeUndefined();
});

test("`date` reads a date from a string or an object, and returns `undefined` for an invalid date", () => {
  const moment = new Date(1714571100000);
  expect(date({ $date: { $numberLong: "1714571100000" } })).toEqual(moment);
  expect(date("2024-05-01T13:45:00.000Z")).toEqual(moment);
  expect(date("soon")).toBeUndefined();
});

test("an invalid field of the common view data doesn't affect other fields", () => {
  const common = readCommonViewData({
    theme_number: 7,
    annoucement: ["?"],
    categories: { 1: "slots", 2: "P2P", 3: "poker" },
    agent_lang_opts: { a: { name: "ENGLISH" }, b: "x", c: { name: "klingon" }, d: { name: "thailand" } },
    countryList: { ID: { name: "Indonesia", phone: 62 }, XX: { name: "?" } },
    footer_payment_logos: [{ src: "a.png" }, null, { alt: "b" }],
    isPwdresetsmsAllowed: true,
    force_reset_username: "TRUE",
    website_contents: [],
    website_settings: {
      websiteStatus: "1",
      webUrl: "https://a.example, https://b.example",
      isOffReferralMenu: "0",
    },
    babysite_cs_contacts: { whatsapp: 6281, Zalo: null, line: "null" },
  });
  expect(common).toMatchObject({
    themeNumber: "7",
    announcement: undefined,
    categories: ["slots", "poker"],
    languages: ["English", "Thailand"],
    countries: [{ code: "ID", name: "Indonesia", phone: "62" }],
    footerPaymentLogos: ["a.png"],
    smsPasswordReset: true,
    forceResetUserName: true,
    customMenus: { content: undefined },
    contacts: { whatsapp: "6281" },
    settings: { open: true, webUrls: ["https://a.example", "https://b.example"], referralMenuOff: false },
  });
});

test("`readCommonViewData` only reads the exception and its message from an error response", () => {
  expect(readCommonViewData({ exception: "E", message: "Maintenance", theme_number: "3" })).toMatchObject({
    exception: "E",
    message: "Maintenance",
    themeNumber: undefined,
  });
});

test("`readProviderSettings` reads the list of wallets to show for the site's template, if there is one", () => {
  const settings = {
    wallets: [{ name: "idn", isActive: "1" }, 3],
    showWallet: { yurel: ["ZUD"], tarvel: "?" },
  };
  expect(readProviderSettings(settings, "yurel")).toMatchObject({
    wallets: [{ name: "idn", active: true }],
    showWallet: ["ZUD"],
  });
  expect(readProviderSettings(settings, "druma").showWallet).toBeUndefined();
});
