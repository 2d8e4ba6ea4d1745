import { isAndroidApp } from "./device";
import { openAddress } from "./links";

export type PictureSource = "camera" | "gallery";

/** Sharp enough to read a receipt, small enough for a bad network. */
const widest = 1600;

/** Unless told otherwise, web servers refuse more than a megabyte, and the rest of the form counts as well. */
const mostBytes = 900_000;

/** What was picked can't be shown: no picture at all, or of a kind that this browser doesn't know. */
export class NoPicture extends Error {}

/** `undefined` when the player changes their mind. Fails without a camera or the right to use it, and with `NoPicture`. */
export async function pickPicture(source: PictureSource): Promise<File | undefined> {
  if (isAndroidApp) return pickNatively(source);
  const picked = await pickByInput(source);
  return picked && narrowed(picked);
}

function pickByInput(source: PictureSource): Promise<File | undefined> {
  return new Promise((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.accept = "image/jpeg,image/png";
    input.hidden = true;
    if (source === "camera") input.capture = "environment";
    const leave = () => {
      input.remove();
      resolve(input.files?.[0]);
    };
    input.onchange = leave;
    input.oncancel = leave;
    // WebKit forgets an input that isn't in the page, and the picture with it.
    document.body.append(input);
    input.click();
    // Older browsers don't tell that the player has cancelled. There a touch on the page, once the picker had time to
    // open, means that he has left it. Even then a large picture may still be on its way, so this waits a while.
    const leaveSoon = () => setTimeout(leave, 15_000);
    setTimeout(() => addEventListener("touchstart", leaveSoon, { once: true, capture: true }), 2000);
  });
}

async function pickNatively(source: PictureSource): Promise<File | undefined> {
  const { Camera, CameraResultType, CameraSource } = await import("@capacitor/camera");
  try {
    const photo = await Camera.getPhoto({
      source: source === "camera" ? CameraSource.Camera : CameraSource.Photos,
      resultType: CameraResultType.Uri,
      quality: 85,
      width: widest,
    });
    if (!photo.webPath) return undefined;
    const blob = await (await fetch(photo.webPath)).blob();
    const picture = new File([blob], `picture.${photo.format}`, { type: `image/${photo.format}` });
    return picture.size > mostBytes ? await narrowed(picture) : picture;
  } catch (error) {
    const words = String(error);
    if (words.includes("cancelled")) return undefined;
    throw /process|memory/.test(words) ? new NoPicture() : error;
  }
}

type Size = { naturalWidth: number; naturalHeight: number };

/** An iPhone draws no picture with more dots than this: a long screenshot may have more. */
const mostDots = 2 ** 24;

/** Tried in this order, before a picture that is still too large gets narrower. */
const qualities = [0.85, 0.7, 0.55];

/** Draws the picture anew, no larger than it was. `undefined` when the browser can't show the file. */
async function redraw(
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
    let scale = Math.min(1, scaleOf(image), Math.sqrt(mostDots / (naturalWidth * naturalHeight)));
    for (; ; scale *= 0.8) {
      canvas.width = Math.max(1, Math.round(naturalWidth * scale));
      canvas.height = Math.max(1, Math.round(naturalHeight * scale));
      context.imageSmoothingQuality = "high";
      // A JPEG would show black where the picture is transparent.
      context.fillStyle = "white";
      context.fillRect(0, 0, canvas.width, canvas.height);
      context.drawImage(image, 0, 0, canvas.width, canvas.height);
      for (const quality of qualities) {
        const drawn = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality));
        if (!drawn) return undefined;
        if (drawn.size <= mostBytes) return drawn;
      }
    }
  } catch {
    return undefined;
  } finally {
    URL.revokeObjectURL(image.src);
  }
}

/** A browser hands over whatever file was picked, and a photo as large as the camera makes it. */
async function narrowed(picture: File): Promise<File> {
  const drawn = await redraw(picture, ({ naturalWidth }) => widest / naturalWidth, "image/jpeg");
  if (!drawn) throw new NoPicture();
  return new File([drawn], `${picture.name.replace(/\.\w+$/, "")}.jpg`, { type: drawn.type });
}

/** Whatever the player picked, as a small PNG. `undefined` when it is no picture. */
export async function smallPng(picture: File): Promise<File | undefined> {
  const drawn = await redraw(
    picture,
    ({ naturalWidth, naturalHeight }) => 800 / Math.max(naturalWidth, naturalHeight),
    "image/png",
  );
  return drawn && new File([drawn], `${picture.name.replace(/\.\w+$/, "")}.png`, { type: drawn.type });
}

/**
 * `stored`: on Android, in the folder for documents. `shown`: the picture can't be read by this page, so the browser
 * shows it in a new tab.
 */
export type PictureSaved = "saved" | "stored" | "shown" | "failed";

/** Each save makes a new file. `undefined`: the phone itself has asked the player what to do with it. */
export async function savePicture(address: string, name: string): Promise<PictureSaved | undefined> {
  try {
    return isAndroidApp ? await saveNatively(address, name) : await saveByDownload(address, name);
  } catch {
    return "failed";
  }
}

const fileName = (name: string, type: string | undefined) => {
  const ending = type?.match(/image\/(\w+)/)?.[1]?.replace("jpeg", "jpg") ?? "png";
  return `${name.replace(/[^\p{L}\p{N} -]+/gu, "_")}_${Date.now()}.${ending}`;
};

/** An iPhone puts downloads among the files, where no banking app looks. Its share sheet can save to the photos. */
async function saveBySheet(files: File[]): Promise<undefined> {
  await navigator.share({ files }).catch((error: Error) => {
    // The player has closed the sheet.
    if (error.name !== "AbortError") throw error;
  });
}

async function saveByDownload(address: string, name: string): Promise<PictureSaved | undefined> {
  let response: Response;
  try {
    response = await fetch(address);
  } catch {
    return (await openAddress(new URL(address, location.href).href)) ? "shown" : "failed";
  }
  if (!response.ok) return "failed";
  const blob = await response.blob();
  const picture = new File([blob], fileName(name, blob.type), { type: blob.type });
  if ("standalone" in navigator && navigator.canShare?.({ files: [picture] })) return saveBySheet([picture]);
  const link = document.createElement("a");
  link.href = URL.createObjectURL(picture);
  link.download = picture.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return "saved";
}

async function saveNatively(address: string, name: string): Promise<PictureSaved> {
  const [{ CapacitorHttp }, { Directory, Filesystem }] = await Promise.all([
    import("@capacitor/core"),
    import("@capacitor/filesystem"),
  ]);
  const { status, data, headers } = await CapacitorHttp.get({
    url: address,
    responseType: "blob",
    // Without these two it would wait for ever.
    connectTimeout: 10_000,
    readTimeout: 60_000,
  });
  if (status !== 200) return "failed";
  const type = Object.entries(headers).find(([key]) => key.toLowerCase() === "content-type")?.[1];
  await Filesystem.writeFile({
    path: fileName(name, type),
    data,
    directory: Directory.Documents,
    recursive: true,
  });
  return "stored";
}
