import { queryOptions, useQuery } from "@tanstack/react-query";
import { fetchData } from "~/core/api/fetchData";
import { type PopupBanner, readPopup } from "~/core/records/popup";
import { flag, idOf, list, listOf, object, type Raw, text, texts } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";
import { type AccountOption, type DepositChannel, readAccount, unmaskedNumber } from "./siteAccount";

const gatewayKinds = ["bank", "ewallet", "qris", "crypto"] as const;
export type GatewayKind = (typeof gatewayKinds)[number];

/** A company that takes the money itself and confirms it at once. */
export type Gateway = { code: string; method?: string; maintenance: boolean; channels: string[] };

/** All ways to pay in. */
export type DepositInfo = {
  /** Without an account of his own, the player may neither pay in nor take out. */
  accountMissing: boolean;
  /** Names of the ways in the site's order: "bank_manual", "payment_gateways-qris". */
  methods: string[];
  /** Empty where the site has switched the channel off. */
  accounts: Record<DepositChannel, AccountOption[]>;
  gateways: Record<GatewayKind, Gateway[]>;
  /** Files of the channels' logos, by their codes. */
  channelLogos: Record<string, string | undefined>;
  /** HTML. */
  notice?: string;
  popup?: PopupBanner;
};

const readSiteBank = (raw: Raw): AccountOption | undefined => {
  const setting = object(raw.setting) ?? {};
  const accountId = idOf(setting);
  return accountId
    ? { ...readAccount(setting), id: accountId, name: text(raw.bank_name) ?? "", logo: text(raw.bank_image) }
    : undefined;
};

const readFund = (raw: Raw): AccountOption | undefined => {
  const accountId = idOf(raw);
  return accountId
    ? { ...readAccount(raw), id: accountId, name: text(raw.bank_name) ?? "", logo: text(raw.img) }
    : undefined;
};

/** The site may name an account twice. */
const uniqueById = <T extends { id: string }>(accounts: T[]): T[] => [
  ...new Map(accounts.map((account) => [account.id, account])).values(),
];

/** E-wallets and crypto wallets have the number to pay to in a field of its own. */
const readWallet = (raw: Raw) => {
  const account = readFund(raw);
  const network = text(raw.network) ?? text(raw.Network);
  return account && { ...account, number: text(raw.o_acc_no) ?? account.number, network };
};

/** The wallets' QR pictures lie in another list, by names only: where two share one, nobody knows whose it is. */
const readSiteWallets = (value: unknown, fundMethods: unknown, method: string): AccountOption[] => {
  const pictures = listOf(fundMethods, (raw) =>
    text(raw.method) === method
      ? { ...readAccount(object(raw.setting) ?? {}), name: text(raw.provider_name) }
      : undefined,
  );
  const wallets = uniqueById(listOf(value, readWallet));
  return wallets.map(({ network, name, ...wallet }) => {
    const isOnly = wallets.filter((other) => other.name === name).length === 1;
    // The picture of a closed wallet with this name may still be there: its number tells.
    const isOwn = ({ number = wallet.number }) => unmaskedNumber(number, wallet.number) === wallet.number;
    const picture = pictures.findLast((one) => one.name === name && isOwn(one));
    return {
      ...wallet,
      name: network ? `${name} (${network})` : name,
      qrImage: isOnly ? picture?.qrImage : undefined,
    };
  });
};

const readGateway =
  (kind: GatewayKind) =>
  (raw: Raw): Gateway | undefined => {
    const code = text(raw.gateway);
    const lists = object(raw.banklist) ?? {};
    return code
      ? {
          code,
          method: text(raw.method) ?? kind,
          maintenance: flag(raw.maintenance, false),
          channels: texts(gatewayKinds.map((kind) => lists[kind]).find((channels) => channels != null)),
        }
      : undefined;
  };

const readMethods = (data: Raw): string[] => {
  if (!data.sequence) return [];
  const manual = Object.entries(object(data.sequence) ?? {}).flatMap(([name, place]) =>
    typeof place === "object" ? [] : [name],
  );
  const gateways = Object.keys(object(data.gateways_lists) ?? {}).map((kind) => `payment_gateways-${kind}`);
  return flag(data.is_auto_approved_on_top) ? [...gateways, ...manual] : [...manual, ...gateways];
};

export const readDepositInfo = (value: unknown): DepositInfo | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const [pulsa, topUp] = list(data.pulsa_fundmethod_list_group);
  const whenOn = (isOn: unknown, accounts: AccountOption[]) => (flag(isOn) ? accounts : []);
  const gateways = object(data.gateways_lists) ?? {};
  return {
    accountMissing: !!text(data.redirectUrl) && flag(data.is_show_register_bank, false),
    methods: readMethods(data),
    accounts: {
      bank: uniqueById(listOf(data.site_bank_list, readSiteBank)),
      pulsa: whenOn(data.has_pulsa, uniqueById(listOf(pulsa, readFund))),
      topUp: whenOn(data.has_pulsa, uniqueById(listOf(topUp, readFund))),
      ewallet: whenOn(
        data.has_ewallet,
        readSiteWallets(data.ewallet_fundmethod_list, data.newFundMethodList, "7"),
      ),
      crypto: whenOn(
        data.has_crypto,
        readSiteWallets(data.crypto_fundmethod_list, data.newFundMethodList, "8"),
      ),
    },
    gateways: {
      bank: listOf(gateways.bank, readGateway("bank")),
      ewallet: listOf(gateways.ewallet, readGateway("ewallet")),
      qris: listOf(gateways.qris, readGateway("qris")),
      crypto: listOf(gateways.crypto, readGateway("crypto")),
    },
    channelLogos: Object.fromEntries(
      Object.entries(object(data.pg_logos) ?? {}).map(([code, file]) => [code, text(file)]),
    ),
    notice: text(data.deposit_notice),
    popup: readPopup(data.popup_banner),
  };
};

/** The ways to pay in, and whether the player may. */
export const depositInfoQuery = queryOptions({
  queryKey: ["account/deposit"],
  queryFn: () => fetchData("account/deposit", readDepositInfo),
  // The page and the tab in it ask one after the other when they open: one answer serves both.
  staleTime: 30_000,
});

/** Asked for when a page opens that depends on it. */
export const useDepositInfo = () => useQuery({ ...depositInfoQuery, enabled: useWhileLoggedIn() });
