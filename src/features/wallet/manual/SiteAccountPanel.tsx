import { type ReactNode, useState } from "react";
import { MdContentCopy, MdDownload } from "react-icons/md";
import { Button } from "~/controls/Button";
import { IconButton } from "~/controls/IconButton";
import { LoadingIndicator } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { showToast } from "~/controls/toast";
import { useSingleTask } from "~/controls/useSingleTask";
import { formatMoney } from "~/core/amounts";
import { staticFile } from "~/core/staticFiles";
import { type TextKey, t } from "~/core/texts/texts";
import { isOffline } from "~/money/BankStatusDot";
import { type AccountOption, type Charge, type DepositChannel, parseSiteAmount } from "~/money/siteAccount";
import { copyText } from "~/platform/links";
import { type SaveResult, savePicture } from "~/platform/pictures";
import { depositChannels } from "./depositChannels";
import styles from "./SiteAccountPanel.module.css";

type Props = {
  channel: DepositChannel;
  account: AccountOption;
  /** Hides the account during a refetch, because the player might pay to an outdated one. */
  refetching: boolean;
};

/** The account that the player has to pay to, with its limits, fee and subsidy. */
export function SiteAccountPanel({ channel, account, refetching }: Props) {
  const { holder, number, qrFolder } = depositChannels[channel];
  const { holderShown, status, rawMin, rawMax, fee, subsidy, qrImage } = account;
  return (
    <section className={styles.panel} aria-label={t("bankSectionHeader")} inert={refetching}>
      {refetching && (
        <div className={styles.refetching}>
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
      {qrImage && <QrPicture key={account.number} url={staticFile(qrFolder, qrImage)} name={account.name} />}
      <dl className={styles.details}>
        {/* Always shown for crypto, because a crypto wallet has no personal holder whose name could be hidden. */}
        {holder && (holderShown || channel === "crypto") && (
          <Detail name={holder} copyValue={account.holder}>
            {account.holder ?? "-"}
          </Detail>
        )}
        {holder && !holderShown && channel !== "crypto" && (
          <Detail name={holder}>{t("depositSupport")}</Detail>
        )}
        <Detail name={number} copyValue={account.number}>
          {account.number ?? t("contackToCS")}
        </Detail>
        {channel === "ewallet" && <Detail name="bank">{account.name}</Detail>}
        {rawMin && <Detail name="mindeposit">{formatLimit(rawMin)}</Detail>}
        {rawMax && <Detail name="maxdeposit">{formatLimit(rawMax)}</Detail>}
        <Detail name="bankTransactionComm">{formatCharge(fee, channel)}</Detail>
        <Detail name="bankSubsidies">
          <span>{formatCharge(subsidy, channel)}</span>
          {subsidy?.percent && <b>{` ${t("available")}`}</b>}
        </Detail>
      </dl>
    </section>
  );
}

const formatLimit = (limit: string) => {
  const amount = parseSiteAmount(limit);
  return amount === undefined ? limit : formatMoney(amount);
};

/**
 * Formats a fee or subsidy. Amounts are shown as the site wrote them, except for crypto: these are formatted in the
 * site's currency, unless they have another unit.
 */
const formatCharge = (charge: Charge | undefined, channel: DepositChannel) => {
  if (!charge) return t("None");
  if (charge.percent) return `${charge.value}%`;
  return channel === "crypto" ? formatLimit(charge.value) : charge.value;
};

type DetailProps = { name: TextKey; copyValue?: string; children: ReactNode };

/** With `copyValue`, a button copies exactly this string. */
function Detail({ name, copyValue, children }: DetailProps) {
  const copy = async (text: string) =>
    showToast(t((await copyText(text)) ? "Copied to clipboard" : "Something went wrong!"));
  return (
    <div>
      <dt className="readable">{t(name)}</dt>
      <dd className="readable">
        <span>{children}</span>
        {copyValue && (
          <IconButton
            className={styles.copy}
            icon={MdContentCopy}
            label={t("Copy {name}", { name: t(name) })}
            onClick={() => void copy(copyValue)}
          />
        )}
      </dd>
    </div>
  );
}

const saveMessages: Record<SaveResult, TextKey> = {
  saved: "pictureSaved",
  stored: "pictureStored",
  shown: "pictureShown",
  failed: "pictureFailed",
};

/** Adds a timestamp, because browsers cache images for days, and a site may replace a QR code at the same URL. */
const withCacheBuster = (timestamp: number, url: string) => {
  // Data URLs aren't cached. Signed URLs are different each time and allow no additional parameter.
  if (/^data:|signature=/i.test(url)) return url;
  return `${url}${url.includes("?") ? "&" : "?"}at=${timestamp}`;
};

function QrPicture({ url: originalUrl, name }: { url: string; name: string }) {
  const [shownAt] = useState(Date.now);
  const url = withCacheBuster(shownAt, originalUrl);
  const [busy, send] = useSingleTask();
  const save = async () => {
    const outcome = await savePicture(url, `QR ${name}`);
    if (outcome) showToast(t(saveMessages[outcome]));
  };
  return (
    <div className={styles.qrCode}>
      <NetworkPicture width={160} height={160} url={url} alt={`QR ${name}`} eager />
      <Button className={`readable ${styles.save}`} busy={busy} onClick={() => send(save)}>
        <MdDownload aria-hidden="true" /> <span>{t("Download Image")}</span>
      </Button>
    </div>
  );
}
