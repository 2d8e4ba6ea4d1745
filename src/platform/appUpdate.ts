/** Only allows HTTPS and localhost, because an attacker could replace a package that is sent over plain HTTP. */
export function isSafeUpdateUrl(url: string): boolean {
  try {
    const { protocol, hostname } = new URL(url);
    return protocol === "https:" || (protocol === "http:" && ["localhost", "127.0.0.1"].includes(hostname));
  } catch {
    return false;
  }
}

/**
 * Downloads the new package and returns its path on the device. `onProgress` gets the percentage, but isn't called if
 * the file size is unknown. Rejects if the URL isn't safe or the download fails.
 */
export async function downloadUpdate(url: string, onProgress: (percent: number) => void): Promise<string> {
  if (!isSafeUpdateUrl(url)) throw new Error("The URL of the update is not safe");
  const [{ FileTransfer }, { Directory, Filesystem }] = await Promise.all([
    import("@capacitor/file-transfer"),
    import("@capacitor/filesystem"),
  ]);
  const { uri } = await Filesystem.getUri({ path: "update.apk", directory: Directory.Cache });
  const progress = await FileTransfer.addListener(
    "progress",
    ({ bytes, contentLength, lengthComputable }) => {
      if (lengthComputable && contentLength > 0) onProgress((bytes / contentLength) * 100);
    },
  );
  try {
    const { path } = await FileTransfer.downloadFile({ url, path: uri, progress: true });
    return path ?? uri;
  } finally {
    void progress.remove();
  }
}

/** Up to Android 10, saving a file needs a permission, which the player may have denied. */
export const isStoragePermissionError = (error: unknown) => String(error).includes("denied permission");

/** Opens the package with Android's installer, which asks the player and checks the signature. */
export async function installUpdate(path: string): Promise<void> {
  const { FileOpener } = await import("@capacitor-community/file-opener");
  await FileOpener.open({ filePath: path, contentType: "application/vnd.android.package-archive" });
}
