import { type ReactNode, useState } from "react";
import { MdContentCopy, MdDownload } from "react-icons/md";
import { Button } from "~/controls/Button";
import { IconButton } from "~/controls/IconButton";
import { LoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { showToast } from "~/controls/toast";
import { useSending } from "~/controls/useSending";
import { formatMoney } from "~/core/amounts";
import { staticFile } from "~/core/staticFiles";
import { type TextKey, t } from "~/core/texts/texts";
import { isOffline } from "~/money/BankStatusDot";
import { type AccountOption, type Charge, type DepositChannel, siteSum } from "~/money/siteAccount";
import { copyText } from "~/platform/links";
import { type PictureSaved, savePicture } from "~/platform/pictures";
import { depositChannels } from "./depositChannels";
import styles from "./SiteAccountPanel.module.css";

type Props = {
  channel: DepositChannel;
  account: AccountOption;
  /** The account is being asked for anew: until then nobody is to pay to what may have changed. */
  renewing: boolean;
};

/** Where the player has to send his money, and what the site takes or adds. */
export function SiteAccountPanel({ channel, account, renewing }: Props) {
  const { holder, number, pictures } = depositChannels[channel];
  const { holderShown, status, minWritten, maxWritten, fee, subsidy, qrImage } = account;
  return (
    <section className={styles.panel} aria-label={t("bankSectionHeader")} inert={renewing}>
      {renewing && (
        <div className={styles.renewing}>
          <LoadingIndicator />
        </div>
      )}
      <header className={styles.head}>
        <h2 className="readable">{t("bankSectionHeader")}</h2>
        {status !== undefined && (
          <b className={isOffline(account) ? styles.offline : styles.online}>
            {t(isOffline(account) ? "Offline" : "Online")}
          </b>
        )}
      </header>
      {qrImage && (
        <QrPicture key={account.number} address={staticFile(pictures, qrImage)} name={account.name} />
      )}
      <dl className={styles.facts}>
        {/* A crypto wallet belongs to nobody whose name could be hidden. */}
        {holder && (holderShown || channel === "crypto") && (
          <Fact name={holder} copied={account.holder}>
            {account.holder ?? "-"}
          </Fact>
        )}
        {holder && !holderShown && channel !== "crypto" && <Fact name={holder}>{t("depositSupport")}</Fact>}
        <Fact name={number} copied={account.number}>
          {account.number ?? t("contackToCS")}
        </Fact>
        {channel === "ewallet" && <Fact name="bank">{account.name}</Fact>}
        {minWritten && <Fact name="mindeposit">{sumText(minWritten)}</Fact>}
        {maxWritten && <Fact name="maxdeposit">{sumText(maxWritten)}</Fact>}
        <Fact name="bankTransactionComm">{chargeText(fee, channel)}</Fact>
        <Fact name="bankSubsidies">
          <span>{chargeText(subsidy, channel)}</span>
          {subsidy?.percent && <b>{` ${t("available")}`}</b>}
        </Fact>
      </dl>
    </section>
  );
}

const sumText = (written: string) => {
  const sum = siteSum(written);
  return sum === undefined ? written : formatMoney(sum);
};

/** A sum stands as the site wrote it; with crypto it needs its currency. */
const chargeText = (charge: Charge | undefined, channel: DepositChannel) => {
  if (!charge) return t("None");
  if (charge.percent) return `${charge.value}%`;
  return channel === "crypto" ? sumText(charge.value) : charge.value;
};

type FactProps = { name: TextKey; copied?: string; children: ReactNode };

/** `copied` goes to the clipboard exactly as it came. */
function Fact({ name, copied, children }: FactProps) {
  const copy = async (text: string) =>
    showToast(t((await copyText(text)) ? "Copied to clipboard" : "Something went wrong!"));
  return (
    <div>
      <dt className="readable">{t(name)}</dt>
      <dd className="readable">
        <span>{children}</span>
        {copied && (
          <IconButton
            className={styles.copy}
            icon={MdContentCopy}
            label={t("Copy {name}", { name: t(name) })}
            onClick={() => void copy(copied)}
          />
        )}
      </dd>
    </div>
  );
}

const saved: Record<PictureSaved, TextKey> = {
  saved: "pictureSaved",
  stored: "pictureStored",
  shown: "pictureShown",
  failed: "pictureFailed",
};

/** Browsers keep pictures for days, also when the site puts another account's under the same name: so ask anew. */
const withCacheBuster = (moment: number, address: string) => {
  // A signed address takes no addition, and is another one each time.
  if (/^data:|signature=/i.test(address)) return address;
  return `${address}${address.includes("?") ? "&" : "?"}at=${moment}`;
};

function QrPicture({ address: kept, name }: { address: string; name: string }) {
  const [shownAt] = useState(Date.now);
  const address = withCacheBuster(shownAt, kept);
  const [busy, send] = useSending();
  const save = async () => {
    const outcome = await savePicture(address, `QR ${name}`);
    if (outcome) showToast(t(saved[outcome]));
  };
  return (
    <div className={styles.picture}>
      <NetworkPicture width={160} height={160} address={address} alt={`QR ${name}`} eager />
      <Button className={`readable ${styles.save}`} busy={busy} onClick={() => send(save)}>
        <MdDownload aria-hidden="true" /> <span>{t("Download Image")}</span>
      </Button>
    </div>
  );
}
