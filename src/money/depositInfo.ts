import { queryOptions, useQuery } from "@tanstack/react-query";
import { fetchData } from "~/core/api/fetchData";
import { type PopupBanner, readPopup } from "~/core/records/popup";
import { flag, idOf, list, listOf, object, type Raw, text, texts } from "~/core/records/read";
import { useWhileLoggedIn } from "~/core/session";
import { type AccountOption, type DepositChannel, readAccount, unmaskNumber } from "./siteAccount";

const gatewayKinds = ["bank", "ewallet", "qris", "crypto"] as const;
export type GatewayKind = (typeof gatewayKinds)[number];

/** A payment gateway, which receives the money and confirms the deposit automatically. */
export type Gateway = { code: string; method?: string; maintenance: boolean; channels: string[] };

export type DepositInfo = {
  /** The player has to add an account before they can deposit or withdraw. */
  accountMissing: boolean;
  /** Keys of the deposit methods in the site's order, such as "bank_manual" and "payment_gateways-qris". */
  methods: string[];
  /** The site's accounts for each channel. The list of a disabled channel is empty. */
  accounts: Record<DepositChannel, AccountOption[]>;
  gateways: Record<GatewayKind, Gateway[]>;
  /** File names of the logos without ".png", by the code of the gateway's channel. */
  channelLogos: Record<string, string | undefined>;
  /** The site's notice about deposits, as HTML. */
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

const readFundMethod = (raw: Raw): AccountOption | undefined => {
  const accountId = idOf(raw);
  return accountId
    ? { ...readAccount(raw), id: accountId, name: text(raw.bank_name) ?? "", logo: text(raw.img) }
    : undefined;
};

/** Removes duplicates, because the site may list an account twice. */
const uniqueById = <T extends { id: string }>(accounts: T[]): T[] => [
  ...new Map(accounts.map((account) => [account.id, account])).values(),
];

/** Reads an e-wallet or a crypto wallet. The full number may be in a separate field, `o_acc_no`. */
const readWallet = (raw: Raw) => {
  const account = readFundMethod(raw);
  const network = text(raw.network) ?? text(raw.Network);
  return account && { ...account, number: text(raw.o_acc_no) ?? account.number, network };
};

/**
 * Reads the site's wallets. Their QR images are in another list, `fundMethods`, and are matched by name. Wallets with
 * the same name get no image, because it could belong to either of them.
 */
const readSiteWallets = (value: unknown, fundMethods: unknown, method: string): AccountOption[] => {
  const qrImages = listOf(fundMethods, (raw) =>
    text(raw.method) === method
      ? { ...readAccount(object(raw.setting) ?? {}), name: text(raw.provider_name) }
      : undefined,
  );
  const wallets = uniqueById(listOf(value, readWallet));
  return wallets.map(({ network, name, ...wallet }) => {
    const hasUniqueName = wallets.filter((other) => other.name === name).length === 1;
    // Compares the numbers, because the list of QR images may still contain a closed wallet with the same name.
    const hasSameNumber = ({ number = wallet.number }) =>
      unmaskNumber(number, wallet.number) === wallet.number;
    const match = qrImages.findLast((one) => one.name === name && hasSameNumber(one));
    return {
      ...wallet,
      name: network ? `${name} (${network})` : name,
      qrImage: hasUniqueName ? match?.qrImage : undefined,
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
          channels: texts(
            gatewayKinds.map((listKind) => lists[listKind]).find((channels) => channels != null),
          ),
        }
      : undefined;
  };

const readMethods = (data: Raw): string[] => {
  if (!data.sequence) return [];
  const manual = Object.entries(object(data.sequence) ?? {}).flatMap(([name, position]) =>
    typeof position === "object" ? [] : [name],
  );
  const gateways = Object.keys(object(data.gateways_lists) ?? {}).map((kind) => `payment_gateways-${kind}`);
  return flag(data.is_auto_approved_on_top) ? [...gateways, ...manual] : [...manual, ...gateways];
};

export const readDepositInfo = (value: unknown): DepositInfo | undefined => {
  const data = object(value);
  if (!data) return undefined;
  const [pulsa, topUp] = list(data.pulsa_fundmethod_list_group);
  const ifEnabled = (isOn: unknown, accounts: AccountOption[]) => (flag(isOn) ? accounts : []);
  const gateways = object(data.gateways_lists) ?? {};
  return {
    accountMissing: !!text(data.redirectUrl) && flag(data.is_show_register_bank, false),
    methods: readMethods(data),
    accounts: {
      bank: uniqueById(listOf(data.site_bank_list, readSiteBank)),
      pulsa: ifEnabled(data.has_pulsa, uniqueById(listOf(pulsa, readFundMethod))),
      topUp: ifEnabled(data.has_pulsa, uniqueById(listOf(topUp, readFundMethod))),
      ewallet: ifEnabled(
        data.has_ewallet,
        readSiteWallets(data.ewallet_fundmethod_list, data.newFundMethodList, "7"),
      ),
      crypto: ifEnabled(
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

export const depositInfoQuery = queryOptions({
  queryKey: ["account/deposit"],
  queryFn: () => fetchData("account/deposit", readDepositInfo),
  // Prevents a second request when the deposit page opens, because the page and its tab both use this data.
  staleTime: 30_000,
});

export const useDepositInfo = () => useQuery({ ...depositInfoQuery, enabled: useWhileLoggedIn() });
