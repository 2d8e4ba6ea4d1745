import type { Settings } from "./settings.ts";

/** An account of the site to which players transfer their deposits. */
type SiteAccount = {
  method: "5" | "6" | "7" | "8";
  /** Value of "deposit_type", only for pulsa. */
  depositType?: "0" | "1";
  name: string;
  logo: string;
  /** `min_deposit` and `max_deposit` as numbers. */
  limits?: [least: number, most: number];
  /** Blockchain network, only for crypto. */
  network?: string;
  /** Replaces the account number in responses. Only `o_acc_no` contains the full number. */
  maskedNumber?: string;
  setting: {
    id: string;
    acc_name?: string;
    acc_no?: string;
    status?: number | string;
    min_deposit?: number | string;
    max_deposit?: number | string;
    is_show_acc_name?: unknown;
    is_mask_acc_name?: unknown;
    percent_check?: number | string;
    percentage?: number | string;
    admin_fee?: string;
    s_percent_check?: number | string;
    s_percentage?: number | string;
    subsidi?: string;
    account_image?: string;
  };
};

const visibleName = { is_show_acc_name: 1, is_mask_acc_name: 0 };

/** Types and number formats differ, as in the data of real sites. */
const siteAccounts: SiteAccount[] = [
  {
    method: "5",
    name: "Ocean Bank",
    logo: "ocean-bank",
    limits: [50_000, 25_000_000],
    setting: {
      id: "64f1ba0000000000000000a1",
      acc_name: "BUDI SANTOSO",
      acc_no: "0123456789",
      status: 1,
      min_deposit: 50000,
      max_deposit: "25.000.000",
      is_show_acc_name: 1,
      is_mask_acc_name: 1,
      admin_fee: "2,500",
      s_percent_check: 1,
      s_percentage: 0.5,
      account_image: "ocean-bank-qr-300x300.png",
    },
  },
  {
    method: "5",
    name: "Lotus Bank",
    logo: "lotus-bank",
    limits: [100_000, 50_000_000],
    setting: {
      id: "64f1ba0000000000000000a2",
      acc_name: "SITI RAHAYU",
      acc_no: "9876543210",
      status: "1",
      min_deposit: "100.000",
      max_deposit: "50.000.000",
      is_show_acc_name: 0,
      is_mask_acc_name: 0,
    },
  },
  {
    method: "5",
    name: "Monsoon Bank",
    logo: "monsoon-bank",
    limits: [50_000, 10_000_000],
    setting: {
      id: "64f1ba0000000000000000a3",
      acc_name: "PT DEMO SITE",
      acc_no: "1230000456789",
      status: 2,
      min_deposit: "50000",
      max_deposit: "10000000",
      ...visibleName,
      percent_check: 1,
      percentage: "1.5",
    },
  },
  {
    method: "5",
    name: "Harbour And Islands Savings Bank",
    logo: "harbour-bank",
    // This account has no status and no limits.
    setting: {
      id: "64f1ba0000000000000000a4",
      acc_name: "PT DEMO SITE",
      acc_no: "88100200300",
      ...visibleName,
    },
  },
  {
    method: "7",
    name: "Pocket",
    logo: "pocket",
    limits: [20_000, 2_000_000],
    setting: {
      id: "64f1ba0000000000000000b1",
      acc_name: "AGUNG",
      acc_no: "081200000701",
      status: 1,
      min_deposit: "20.000",
      max_deposit: "2.000.000",
      ...visibleName,
      account_image: "pocket-qr-300x300.png",
    },
  },
  {
    method: "7",
    name: "Senja Pay",
    logo: "senja-pay",
    setting: {
      id: "64f1ba0000000000000000b3",
      acc_name: "RATNA",
      acc_no: "081200000703",
      status: 1,
      ...visibleName,
    },
  },
  {
    method: "7",
    name: "Kita Pay",
    logo: "kita-pay",
    setting: {
      id: "64f1ba0000000000000000b2",
      acc_name: "DEWI",
      acc_no: "081200000702",
      status: 1,
      ...visibleName,
    },
  },
  {
    method: "6",
    depositType: "0",
    name: "Satu Mobile",
    logo: "satu-mobile",
    limits: [10_000, 1_000_000],
    setting: {
      id: "64f1ba0000000000000000c1",
      acc_no: "081200000601",
      status: 1,
      min_deposit: "10.000",
      max_deposit: "1.000.000",
      admin_fee: "15%",
    },
  },
  {
    method: "6",
    depositType: "1",
    name: "Nusa Voucher",
    logo: "nusa-voucher",
    limits: [25_000, 500_000],
    setting: {
      id: "64f1ba0000000000000000c2",
      acc_name: "DEMO SITE",
      acc_no: "081200000602",
      status: 1,
      min_deposit: "25.000",
      max_deposit: "500.000",
      ...visibleName,
    },
  },
  {
    method: "8",
    name: "USDT",
    logo: "usdt",
    limits: [150_000, 100_000_000],
    network: "TRC20",
    setting: {
      id: "64f1ba0000000000000000d1",
      acc_name: "Demo Treasury",
      acc_no: "TQn9Y2khEsLJW1ChVWFMSMeRDow5KcbLSE",
      status: 1,
      min_deposit: "150,000",
      max_deposit: "100,000,000",
      ...visibleName,
      account_image: "usdt-qr-300x300.png",
    },
  },
  {
    method: "8",
    name: "USDT",
    logo: "usdt",
    network: "ERC20",
    maskedNumber: "0x52****9EE7",
    // The amounts are in USDT instead of rupiah.
    setting: {
      id: "64f1ba0000000000000000d3",
      acc_name: "Demo Treasury",
      acc_no: "0x52908400098527886E0F7030069857D2E4169EE7",
      status: 1,
      min_deposit: "10 USDT",
      max_deposit: "5.000 USDT",
      admin_fee: "1 USDT",
      subsidi: "2.5%",
      ...visibleName,
      account_image: "usdt-erc20-qr-300x300.png",
    },
  },
  {
    method: "8",
    name: "IDRT",
    logo: "idrt",
    limits: [10.5, Number.POSITIVE_INFINITY],
    setting: {
      id: "64f1ba0000000000000000d2",
      acc_name: "Demo Treasury",
      acc_no: "0x71C7656EC7ab88b098defB751B7401B5f6d8976F",
      status: 2,
      min_deposit: "10.5",
      ...visibleName,
      account_image: "idrt-qr-300x300.png",
    },
  },
];

/** Effects of the setting `accounts` on the first account of each method. */
const settingChanges: Record<string, (setting: SiteAccount["setting"]) => Partial<SiteAccount["setting"]>> = {
  changed: ({ acc_no, account_image }) => ({
    acc_no: `${acc_no?.slice(0, -4)}4711`,
    account_image: account_image && `new-${account_image}`,
  }),
  offline: () => ({ status: 2 }),
};

const getAvailableAccounts = ({ accounts }: Settings): SiteAccount[] =>
  siteAccounts.flatMap((account, index) => {
    if (siteAccounts.findIndex(({ method }) => method === account.method) !== index) return account;
    const { setting } = account;
    return accounts === "closed"
      ? []
      : { ...account, setting: { ...setting, ...settingChanges[accounts]?.(setting) } };
  });

export const findSiteAccount = (settings: Settings, id: unknown, method: unknown) =>
  getAvailableAccounts(settings).find(
    (account) => account.setting.id === id && account.method === String(method),
  );

/** Entry for an e-wallet, pulsa or crypto account. The QR code images are in a separate list. */
const createFundEntry = ({
  name,
  logo,
  network,
  maskedNumber,
  setting: { id, account_image: _, ...setting },
}: SiteAccount) => ({
  ...setting,
  id: { $oid: id },
  acc_no: maskedNumber ?? setting.acc_no,
  o_acc_no: setting.acc_no,
  bank_name: name,
  network,
  img: logo,
});

export const createAccountLists = (settings: Settings) => {
  const accounts = getAvailableAccounts(settings);
  const filterByMethod = (method: SiteAccount["method"], depositType?: SiteAccount["depositType"]) =>
    accounts.filter((account) => account.method === method && account.depositType === depositType);
  const ewallets = filterByMethod("7").map(createFundEntry);
  return {
    site_bank_list: Object.fromEntries(
      filterByMethod("5").map(({ name, logo, setting }, index) => [
        `bank${index}`,
        {
          bank_name: name,
          bank_image: logo,
          bank_code: logo.toUpperCase(),
          setting: { ...setting, id: { $oid: setting.id } },
        },
      ]),
    ),
    has_ewallet: true,
    // Contains the first entry twice, because sites may list an account twice.
    ewallet_fundmethod_list: Object.fromEntries([...ewallets, ewallets[0]].entries()),
    has_pulsa: true,
    pulsa_fundmethod_list_group: [
      filterByMethod("6", "0").map(createFundEntry),
      { 0: createFundEntry(filterByMethod("6", "1")[0] as SiteAccount) },
    ],
    has_crypto: true,
    crypto_fundmethod_list: filterByMethod("8").map(createFundEntry),
    newFundMethodList: accounts
      .filter(({ method, setting }) => (method === "7" || method === "8") && setting.account_image)
      .map(({ name, method, setting }) => ({
        provider_name: name,
        method: Number(method),
        setting: { account_image: setting.account_image },
      })),
  };
};

export const createAccountDetails = ({ method, name, logo, maskedNumber, setting }: SiteAccount) => ({
  type: method,
  detailsArray: {
    [method === "7" ? "provider_name" : "bank_name"]: name,
    url: "https://bank.example",
    img_src: logo,
    bank_code: logo.toUpperCase(),
    setting: { ...setting, acc_no: maskedNumber ?? setting.acc_no },
  },
});
