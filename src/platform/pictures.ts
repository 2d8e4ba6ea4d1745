import { isAndroidApp } from "./device";
import { openUrl } from "./links";

export type PictureSource = "camera" | "gallery";

/** Maximum width of an image, in pixels. Large enough to read a receipt, small enough for a slow network. */
const maxWidth = 1600;

/**
 * Maximum size of an image, in bytes. By default, web servers often refuse requests above one megabyte, which includes
 * the other fields of the form.
 */
const maxBytes = 900_000;

/** The selected file isn't an image, or has a format that this browser can't show. */
export class NotAnImageError extends Error {}

/**
 * Returns `undefined` if the player cancels. Rejects if there is no camera or no permission to use it. Rejects with
 * `NotAnImageError` if the selected file can't be used.
 */
export async function pickPicture(source: PictureSource): Promise<File | undefined> {
  if (isAndroidApp) return pickNatively(source);
  const picked = await pickByInput(source);
  return picked && shrinkToJpeg(picked);
}

function pickByInput(source: PictureSource): Promise<File | undefined> {
  return new Promise((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.accept = "image/jpeg,image/png";
    input.hidden = true;
    if (source === "camera") input.capture = "environment";
    const finish = () => {
      input.remove();
      resolve(input.files?.[0]);
    };
    input.onchange = finish;
    input.oncancel = finish;
    // WebKit discards an input that isn't in the page, and the selected image with it.
    document.body.append(input);
    input.click();
    // Older browsers have no `cancel` event. There, a touch on the page means that the player has closed the file
    // picker. The listener is only added once the picker has opened. After the touch, `finish` is delayed, because a
    // large image may still be loading.
    const finishLater = () => setTimeout(finish, 15_000);
    setTimeout(() => addEventListener("touchstart", finishLater, { once: true, capture: true }), 2000);
  });
}

async function pickNatively(source: PictureSource): Promise<File | undefined> {
  const { Camera, CameraResultType, CameraSource } = await import("@capacitor/camera");
  try {
    const photo = await Camera.getPhoto({
      source: source === "camera" ? CameraSource.Camera : CameraSource.Photos,
      resultType: CameraResultType.Uri,
      quality: 85,
      width: maxWidth,
    });
    if (!photo.webPath) return undefined;
    const blob = await (await fetch(photo.webPath)).blob();
    const picture = new File([blob], `picture.${photo.format}`, { type: `image/${photo.format}` });
    return picture.size > maxBytes ? await shrinkToJpeg(picture) : picture;
  } catch (error) {
    const message = String(error);
    if (message.includes("cancelled")) return undefined;
    throw /process|memory/.test(message) ? new NotAnImageError() : error;
  }
}

type Size = { naturalWidth: number; naturalHeight: number };

/** Maximum number of pixels. iPhones can't draw larger images, and a long screenshot may be larger. */
const maxPixels = 2 ** 24;

/** JPEG qualities to try before the image is scaled down further. */
const qualities = [0.85, 0.7, 0.55];

/** Converts an image and scales it down if necessary. Returns `undefined` if the browser can't show the file. */
async function resizeImage(
  picture: Blob,
  scaleOf: (size: Size) => number,
  type: string,
): Promise<Blob | undefined> {
  const image = new Image();
  image.src = URL.createObjectURL(picture);
  try {
    await image.decode();
    const { naturalWidth, naturalHeight } = image;
    const canvas = document.createElement("canvas");
    const context = canvas.getContext("2d");
    if (!context) return undefined;
    let scale = Math.min(1, scaleOf(image), Math.sqrt(maxPixels / (naturalWidth * naturalHeight)));
    for (; ; scale *= 0.8) {
      canvas.width = Math.max(1, Math.round(naturalWidth * scale));
      canvas.height = Math.max(1, Math.round(naturalHeight * scale));
      context.imageSmoothingQuality = "high";
      // Transparent areas would be black in a JPEG.
      context.fillStyle = "white";
      context.fillRect(0, 0, canvas.width, canvas.height);
      context.drawImage(image, 0, 0, canvas.width, canvas.height);
      for (const quality of qualities) {
        const drawn = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality));
        if (!drawn) return undefined;
        if (drawn.size <= maxBytes) return drawn;
      }
    }
  } catch {
    return undefined;
  } finally {
    URL.revokeObjectURL(image.src);
  }
}

/**
 * Scales photos down, because browsers return them in the camera's full size. Rejects files that aren't images, because
 * browsers return any file that the player selects.
 */
async function shrinkToJpeg(picture: File): Promise<File> {
  const drawn = await resizeImage(picture, ({ naturalWidth }) => maxWidth / naturalWidth, "image/jpeg");
  if (!drawn) throw new NotAnImageError();
  return new File([drawn], `${picture.name.replace(/\.\w+$/, "")}.jpg`, { type: drawn.type });
}

/** Returns the selected file as a small PNG, or `undefined` if it isn't an image. */
export async function toSmallPng(picture: File): Promise<File | undefined> {
  const drawn = await resizeImage(
    picture,
    ({ naturalWidth, naturalHeight }) => 800 / Math.max(naturalWidth, naturalHeight),
    "image/png",
  );
  return drawn && new File([drawn], `${picture.name.replace(/\.\w+$/, "")}.png`, { type: drawn.type });
}

/**
 * `stored`: saved in Android's Documents folder. `shown`: this page isn't allowed to load the image, so the browser
 * shows it in a new tab.
 */
export type SaveResult = "saved" | "stored" | "shown" | "failed";

/** Saves the image in a new file each time. Returns `undefined` if the phone's share sheet was shown instead. */
export async function savePicture(url: string, name: string): Promise<SaveResult | undefined> {
  try {
    return isAndroidApp ? await saveNatively(url, name) : await saveByDownload(url, name);
  } catch {
    return "failed";
  }
}

const createFileName = (name: string, type: string | undefined) => {
  const ending = type?.match(/image\/(\w+)/)?.[1]?.replace("jpeg", "jpg") ?? "png";
  return `${name.replace(/[^\p{L}\p{N} -]+/gu, "_")}_${Date.now()}.${ending}`;
};

/**
 * Opens the share sheet, which can save the image to the photos. iPhones save downloads as files instead, where banking
 * apps don't find them.
 */
async function saveByShareSheet(files: File[]): Promise<undefined> {
  await navigator.share({ files }).catch((error: Error) => {
    // The player has closed the share sheet.
    if (error.name !== "AbortError") throw error;
  });
}

async function saveByDownload(url: string, name: string): Promise<SaveResult | undefined> {
  let response: Response;
  try {
    response = await fetch(url);
  } catch {
    return (await openUrl(new URL(url, location.href).href)) ? "shown" : "failed";
  }
  if (!response.ok) return "failed";
  const blob = await response.blob();
  const picture = new File([blob], createFileName(name, blob.type), { type: blob.type });
  if ("standalone" in navigator && navigator.canShare?.({ files: [picture] }))
    return saveByShareSheet([picture]);
  const link = document.createElement("a");
  link.href = URL.createObjectURL(picture);
  link.download = picture.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return "saved";
}

async function saveNatively(url: string, name: string): Promise<SaveResult> {
  const [{ CapacitorHttp }, { Directory, Filesystem }] = await Promise.all([
    import("@capacitor/core"),
    import("@capacitor/filesystem"),
  ]);
  const { status, data, headers } = await CapacitorHttp.get({
    url,
    responseType: "blob",
    // Without these timeouts, the request could wait forever.
    connectTimeout: 10_000,
    readTimeout: 60_000,
  });
  if (status !== 200) return "failed";
  const type = Object.entries(headers).find(([key]) => key.toLowerCase() === "content-type")?.[1];
  await Filesystem.writeFile({
    path: createFileName(name, type),
    data,
    directory: Directory.Documents,
    recursive: true,
  });
  return "stored";
}
