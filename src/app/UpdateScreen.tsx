/*
 * Leads the user through an update on one screen that is driven by a single `download` state.
 * `start` moves it to `inProgress` and from there to `completed` or `failed`; `install` takes the
 * finished file and falls back to `failed` if installing is rejected. Title, middle part and
 * buttons are all chosen from the status, so no button shows while a download runs.
 */
import { useState } from "react";
import { MdDownload, MdDownloadDone, MdErrorOutline } from "react-icons/md";
import { absoluteUrl } from "~/core/settings";
import { siteConfig } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { appInfo } from "~/platform/appInfo";
import {
  downloadUpdate,
  installUpdate,
  isSafeUpdateUrl,
  isStoragePermissionError,
} from "~/platform/appUpdate";
import { leaveClient } from "~/platform/backKey";
import { writePreference } from "~/platform/preferences";
import { ProgressRing } from "./ProgressRing";
import styles from "./UpdateScreen.module.css";

/**
 * Each status carries just the data its view needs. The file exists only in `completed`, so the
 * Install button can't be shown without one. `storageDenied` picks the text about storage; when it
 * is absent, the general text appears.
 */
type Download =
  | { status: "notStarted" }
  | { status: "inProgress"; percent: number }
  | { status: "completed"; file: string }
  | { status: "failed"; storageDenied?: boolean };

/**
 * Keyed by status, so a status added to `Download` without a title fails type checking.
 */
const titles: Record<Download["status"], TextKey> = {
  notStarted: "Update",
  inProgress: "Downloading",
  completed: "Download Completed",
  failed: "Download Failed",
};

/** Downloads and installs a new version of the Android app, which is required to continue. */
export function UpdateScreen() {
  const url = absoluteUrl(siteConfig()?.apkUrl) ?? "";
  // The address is checked while the state is first set up. One that doesn't pass opens the screen
  // at `failed` with the general text, as `storageDenied` isn't set.
  const [download, setDownload] = useState<Download>({
    status: isSafeUpdateUrl(url) ? "notStarted" : "failed",
  });

  const start = async () => {
    setDownload({ status: "inProgress", percent: 0 });
    try {
      // Each progress report replaces the whole state, which redraws the ring; a report of 41.27
      // appears as `41.3 %`.
      const file = await downloadUpdate(url, (percent) => setDownload({ status: "inProgress", percent }));
      setDownload({ status: "completed", file });
    } catch (error) {
      setDownload({ status: "failed", storageDenied: isStoragePermissionError(error) });
    }
  };

  const install = async (file: string) => {
    // Stores the current version. If the next start still has this version, the failed update is reported.
    writePreference("prefsPrevLocalVersion", appInfo.version);
    // A rejected installation drops the file from the state, so the user has to download again
    // with Retry before the next attempt.
    await installUpdate(file).catch(() => setDownload({ status: "failed" }));
  };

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
          <ProgressRing percent={download.percent}>{`${download.percent.toFixed(1)} %`}</ProgressRing>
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
              {t(
                download.storageDenied
                  ? "updateNeedsStorage"
                  : "Unable to download apk here! \nPlease retry or try to download and install from website",
              )}
            </p>
          </>
        )}
      </div>
      <div className={styles.buttons}>
        {(download.status === "notStarted" || download.status === "failed") && (
          <>
            <button type="button" className={styles.outlined} onClick={leaveClient}>
              {t("exit")}
            </button>
            <button type="button" className={styles.filled} onClick={start}>
              {t(download.status === "failed" ? "Retry" : "download")}
            </button>
          </>
        )}
        {download.status === "completed" && (
          <button type="button" className={styles.filled} onClick={() => install(download.file)}>
            {t("Install")}
          </button>
        )}
      </div>
    </main>
  );
}
