import type { ComponentProps } from "react";
import { Button } from "~/controls/Button";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { goToPageKey } from "~/core/goToPageKey";
import { settings } from "~/core/settings";
import { useSiteState } from "~/core/siteState";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { siteAccountLabel } from "~/money/accountLabel";
import { BankStatusDot, isOffline } from "~/money/BankStatusDot";
import type { DepositInfo, Gateway } from "~/money/depositInfo";
import type { AccountOption, DepositChannel } from "~/money/siteAccount";
import styles from "./DepositCards.module.css";
import { depositCards, gatewayMethod } from "./depositMethods";
import type { ChosenGateway } from "./gateway/useGatewayOrder";
import { depositChannels } from "./manual/depositChannels";

type Props = {
  info: DepositInfo;
  onAccount: (channel: DepositChannel, account: AccountOption) => void;
  onGateway: (chosen: ChosenGateway) => void;
};

/** All ways to pay in: a tap on an account or on a gateway's bank leads to its form. */
export function DepositCards({ info, onAccount, onGateway }: Props) {
  const gatewaysShown = useSiteState((s) => !!s.config?.paymentGatewayShown);
  const inGrid = useSiteState((s) => settings.gridSites.includes(s.config?.siteCode ?? ""));
  const cards = depositCards(info, gatewaysShown);
  if (cards.length === 0) return <p className={styles.none}>{t("noDepositMethods")}</p>;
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
              <div className={inGrid ? styles.grid : styles.tiles}>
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
              onTap={(tapped) => onGateway({ gateway: gateway.code, method: gatewayMethod(gateway), tapped })}
            />
          ))}
    </section>
  ));
}

type AccountTileProps = { channel: DepositChannel; account: AccountOption; onTap: () => void };

function AccountTile({ channel, account, onTap }: AccountTileProps) {
  const { name, status } = account;
  const label = siteAccountLabel(account);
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
          address={staticFile(`/sprites/bank_logos/${folder}/`, `${account.logo}_col.jpg`)}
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

/** A logo. Its name stands there until it has come, and also when it doesn't come. */
const Logo = ({
  name,
  ...picture
}: { name: string } & Omit<ComponentProps<typeof NetworkPicture>, "alt">) => (
  <NetworkPicture {...picture} alt="" waiting={<Name>{name}</Name>} failed={<Name>{name}</Name>} />
);

const gatewayLogo = (name: string) =>
  staticFile("/sprites/bank_logos/payment_gtway/bank_logos/", `${name}.png`);

/** These two take money by QR code, whatever else they are listed for. */
const byQrCode = ["jmpay", "v2him"];

type GatewayTilesProps = {
  gateway: Gateway;
  logos: DepositInfo["channelLogos"];
  onTap: (channel: string) => void;
};

function GatewayTiles({ gateway: { code, channels, maintenance }, logos, onTap }: GatewayTilesProps) {
  const logoOf = (channel: string) => logos[channel] ?? channel;
  // Where banks share a logo, the code beneath it tells them apart.
  const sharesLogo = (channel: string) =>
    channels.some((other) => other !== channel && logoOf(other) === logoOf(channel));
  return (
    <fieldset className={styles.gateway} disabled={maintenance}>
      <legend className="visually-hidden">{code}</legend>
      <div className={styles.gatewayHead}>
        <Logo height={30} address={gatewayLogo(code)} name={code} />
        {byQrCode.includes(code) && <b>(QRIS)</b>}
      </div>
      {maintenance && <p className={styles.closed}>{t("Under maintenance")}</p>}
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
              address={gatewayLogo(logoOf(channel))}
              name={sharesLogo(channel) ? "" : channel}
            />
            {sharesLogo(channel) && <Name>{channel}</Name>}
          </button>
        ))}
      </div>
    </fieldset>
  );
}
