/*
 * Lists the deposit methods as cards, built by `getDepositCards` from the deposit info and a site
 * setting. A card holds either groups of site accounts, which are checked manually, or gateways,
 * which are checked automatically. Tiles only report taps: an account goes up with its channel, a
 * gateway with its method and the tapped channel, and the parent opens the matching form.
 */
import type { ComponentProps } from "react";
import { Button } from "~/controls/Button";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { goToPageKey } from "~/core/goToPageKey";
import { settings } from "~/core/settings";
import { useSiteState } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { formatSiteAccount } from "~/money/accountLabel";
import { BankStatusDot, isOffline } from "~/money/BankStatusDot";
import type { DepositInfo, Gateway } from "~/money/depositInfo";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import styles from "./DepositCards.module.css";
import { getDepositCards, getGatewayMethod } from "./depositMethods";
import type { ChosenGateway } from "./gateway/useGatewayDepositFields";
import { depositChannels } from "./manual/depositChannels";

/**
 * The two callbacks match the two kinds of cards: `onAccount` serves cards with groups,
 * `onGateway` those with gateways.
 */
type Props = {
  info: DepositInfo;
  onAccount: (channel: DepositChannel, account: AccountOption) => void;
  onGateway: (chosen: ChosenGateway) => void;
};

/** Cards of all deposit methods. A tap on an account or on a gateway's channel opens its form. */
export function DepositCards({ info, onAccount, onGateway }: Props) {
  // Without a loaded configuration this is false, so `getDepositCards` is told that gateways
  // aren't shown.
  const gatewaysShown = useSiteState((s) => !!s.config?.paymentGatewayShown);
  const usesGrid = useSiteState((s) => settings.gridSites.includes(s.config?.siteCode ?? ""));
  const cards = getDepositCards(info, gatewaysShown);
  if (cards.length === 0) return <p className={styles.empty}>{t("noDepositMethods")}</p>;
  // The presence of `groups` tells the two kinds of cards apart, both for the subtitle and for the
  // content. Only the "topUp" group gets a heading of its own.
  return cards.map((card) => (
    <section key={card.key} className={styles.card}>
      <h2 className={styles.title}>{t(card.title)}</h2>
      <p className={styles.title}>{t("groups" in card ? "manualCheck" : "autoCheck")}</p>
      {card.key === "crypto" && (
        <Button className={styles.tutorial} onClick={() => goToPageKey("Tutorials")}>
          {t("Tutorial")}
        </Button>
      )}
      {"groups" in card
        ? card.groups.map(({ channel, accounts }) => (
            <div key={channel}>
              {channel === "topUp" && <h3 className={styles.title}>{t(depositChannels[channel].name)}</h3>}
              <div className={usesGrid ? styles.grid : styles.tiles}>
                {accounts.map((account) => (
                  <AccountTile
                    key={account.id}
                    channel={channel}
                    account={account}
                    onTap={() => onAccount(channel, account)}
                  />
                ))}
              </div>
            </div>
          ))
        : card.gateways.map((gateway) => (
            <GatewayTiles
              key={gateway.code}
              gateway={gateway}
              logos={info.channelLogos}
              onTap={(bankCode) =>
                onGateway({ gateway: gateway.code, method: getGatewayMethod(gateway), bankCode })
              }
            />
          ))}
    </section>
  ));
}

type AccountTileProps = { channel: DepositChannel; account: AccountOption; onTap: () => void };

/**
 * An offline account stays tappable and is only marked, by the dot and in the label for screen
 * readers. Without a logo the tile shows the account's name instead.
 */
function AccountTile({ channel, account, onTap }: AccountTileProps) {
  const { name, status } = account;
  const label = formatSiteAccount(account);
  // Every channel other than "bank" shares the "ewallet" folder. A crypto account with the logo
  // "abc" thus loads `abc_col.jpg` from `/sprites/bank_logos/ewallet/`.
  const folder = channel === "bank" ? "IDR" : "ewallet";
  return (
    <button
      type="button"
      className={styles.tile}
      aria-label={isOffline(account) ? `${label}, ${t("Offline")}` : label}
      onClick={onTap}
    >
      <BankStatusDot status={status} />
      {account.logo ? (
        <Logo
          className={styles.logo}
          url={staticFile(`/sprites/bank_logos/${folder}/`, `${account.logo}_col.jpg`)}
          name={name}
        />
      ) : (
        <Name>{name}</Name>
      )}
      {channel === "crypto" && account.logo && (
        <span className={styles.token} aria-hidden="true">
          {account.name}
        </span>
      )}
    </button>
  );
}

const Name = ({ children }: { children: string }) => <span className={styles.name}>{children}</span>;

/** Shows the name until the logo has loaded, and also if it can't be loaded. */
const Logo = ({
  name,
  ...picture
}: { name: string } & Omit<ComponentProps<typeof NetworkPicture>, "alt">) => (
  <NetworkPicture {...picture} alt="" placeholder={<Name>{name}</Name>} fallback={<Name>{name}</Name>} />
);

/**
 * Serves gateways and their channels alike, so the name is either a gateway's code or the result
 * of `logoOf`.
 */
const gatewayLogo = (name: string) =>
  staticFile("/sprites/bank_logos/payment_gtway/bank_logos/", `${name}.png`);

/** Gateways that are always paid by QR code, even if the site lists them as another kind of gateway. */
const qrCodeGateways = ["jmpay", "v2him"];

/**
 * `onTap` receives the channel's code, which `DepositCards` passes on as `bankCode`.
 */
type GatewayTilesProps = {
  gateway: Gateway;
  logos: DepositInfo["channelLogos"];
  onTap: (channel: string) => void;
};

function GatewayTiles({ gateway: { code, channels, maintenance }, logos, onTap }: GatewayTilesProps) {
  // A channel without an entry uses its own code as the logo's name. With channels A and B and the
  // logos { A: "B" }, both resolve to "B", so both count as shared and show their codes.
  const logoOf = (channel: string) => logos[channel] ?? channel;
  // Channels with the same logo also show their code.
  const hasSharedLogo = (channel: string) =>
    channels.some((other) => other !== channel && logoOf(other) === logoOf(channel));
  // Disabling the fieldset disables every button in it, so during maintenance the channels stay
  // visible but can't be tapped. For a shared logo the picture gets an empty name, because the
  // code already stands beside it and would otherwise appear twice while loading.
  return (
    <fieldset className={styles.gateway} disabled={maintenance}>
      <legend className="visually-hidden">{code}</legend>
      <div className={styles.gatewayHead}>
        <Logo height={30} url={gatewayLogo(code)} name={code} />
        {qrCodeGateways.includes(code) && <b>(QRIS)</b>}
      </div>
      {maintenance && <p className={styles.maintenance}>{t("Under maintenance")}</p>}
      <div className={styles.tiles}>
        {channels.map((channel) => (
          <button
            key={channel}
            type="button"
            className={styles.channel}
            aria-label={channel}
            onClick={() => onTap(channel)}
          >
            <Logo
              className={styles.channelLogo}
              url={gatewayLogo(logoOf(channel))}
              name={hasSharedLogo(channel) ? "" : channel}
            />
            {hasSharedLogo(channel) && <Name>{channel}</Name>}
          </button>
        ))}
      </div>
    </fieldset>
  );
}
