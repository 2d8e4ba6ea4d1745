/** An installation package taken from an unprotected line could be anybody's. */
export function isUpdateAddress(address: string): boolean {
  try {
    const { protocol, hostname } = new URL(address);
    return protocol === "https:" || (protocol === "http:" && ["localhost", "127.0.0.1"].includes(hostname));
  } catch {
    return false;
  }
}

/**
 * Loads the new package onto the device and gives its place there. `onProgress` gets percent; it isn't called
 * while the length is unknown. Rejects when the address is refused or the download fails.
 */
export async function downloadUpdate(
  address: string,
  onProgress: (percent: number) => void,
): Promise<string> {
  if (!isUpdateAddress(address)) throw new Error("Not a safe address for an update");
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
    const { path } = await FileTransfer.downloadFile({ url: address, path: uri, progress: true });
    return path ?? uri;
  } finally {
    void progress.remove();
  }
}

/** Up to Android 10 the player has to allow a download, and may have refused. */
export const mayNotStore = (error: unknown) => String(error).includes("denied permission");

/** Hands the package to the device's installer, which asks the player and checks the signature. */
export async function installUpdate(path: string): Promise<void> {
  const { FileOpener } = await import("@capacitor-community/file-opener");
  await FileOpener.open({ filePath: path, contentType: "application/vnd.android.package-archive" });
}
