import { useState } from "react";
import { MdDownload, MdDownloadDone, MdErrorOutline } from "react-icons/md";
import { wholeAddress } from "~/core/settings";
import { siteConfig } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { appInfo } from "~/platform/appInfo";
import { canInstallUpdate, downloadUpdate, installUpdate, isUpdateAddress } from "~/platform/appUpdate";
import { leaveClient } from "~/platform/backKey";
import { writeText } from "~/platform/preferences";
import { ProgressRing } from "./ProgressRing";
import styles from "./UpdateScreen.module.css";

type Download =
  | { status: "notStarted" }
  | { status: "inProgress"; percent: number }
  | { status: "completed"; file: string }
  | { status: "failed" };

const titles: Record<Download["status"], TextKey> = {
  notStarted: "Update",
  inProgress: "Downloading",
  completed: "Download Completed",
  failed: "Download Failed",
};

/** A browser gets a new version with the page, whether or not the site has a package. */
const comesWithPage = (address: string) => !canInstallUpdate && !isUpdateAddress(address);

/** This version may not go on. On the device the new one is loaded and installed here; a browser gets a link. */
export function UpdateScreen() {
  const address = wholeAddress(siteConfig()?.apkUrl) ?? "";
  const [download, setDownload] = useState<Download>({
    status: isUpdateAddress(address) || comesWithPage(address) ? "notStarted" : "failed",
  });

  const start = async () => {
    setDownload({ status: "inProgress", percent: 0 });
    try {
      const file = await downloadUpdate(address, (percent) => setDownload({ status: "inProgress", percent }));
      setDownload({ status: "completed", file });
    } catch {
      setDownload({ status: "failed" });
    }
  };

  const install = async (file: string) => {
    // Should the same version start again, the site hears of it.
    writeText("prefsPrevLocalVersion", appInfo.version);
    await installUpdate(file).catch(() => setDownload({ status: "failed" }));
  };

  const leave = (
    <button type="button" className={styles.outlined} onClick={leaveClient}>
      {t("exit")}
    </button>
  );

  return (
    <main className={styles.page}>
      <h1 className={styles.title}>{t(titles[download.status])}</h1>
      <div className={styles.middle} aria-live="polite">
        {download.status === "notStarted" && (
          <>
            <MdDownload className={styles.disc} aria-hidden="true" />
            <p className={styles.text}>
              {t(
                "A new version of the application is available and is required to continue, please click below to update to the latest version",
              )}
            </p>
          </>
        )}
        {download.status === "inProgress" && (
          <ProgressRing percent={download.percent}>{download.percent.toFixed(1)} %</ProgressRing>
        )}
        {download.status === "completed" && (
          <ProgressRing percent={100} done>
            <MdDownloadDone aria-hidden="true" />
          </ProgressRing>
        )}
        {download.status === "failed" && (
          <>
            <MdErrorOutline className={`${styles.disc} ${styles.wrong}`} aria-hidden="true" />
            <p className={styles.text}>
              {t("Unable to download apk here! \nPlease retry or try to download and install from website")}
            </p>
          </>
        )}
      </div>
      <div className={styles.buttons}>
        {download.status === "notStarted" &&
          !canInstallUpdate &&
          (comesWithPage(address) ? (
            <button type="button" className={styles.filled} onClick={() => location.reload()}>
              {t("Retry")}
            </button>
          ) : (
            <a className={styles.filled} href={address} download>
              {t("download")}
            </a>
          ))}
        {download.status === "notStarted" && canInstallUpdate && (
          <>
            {leave}
            <button type="button" className={styles.filled} onClick={start}>
              {t("download")}
            </button>
          </>
        )}
        {download.status === "completed" && (
          <button type="button" className={styles.filled} onClick={() => install(download.file)}>
            {t("Install")}
          </button>
        )}
        {download.status === "failed" && canInstallUpdate && (
          <>
            {leave}
            <button type="button" className={styles.filled} onClick={start}>
              {t("Retry")}
            </button>
          </>
        )}
      </div>
    </main>
  );
}
