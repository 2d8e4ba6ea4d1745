import { afterEach, expect, test, vi } from "vitest";
import { savePicture } from "./pictures";

afterEach(() => void Reflect.deleteProperty(navigator, "standalone"));

const closed = new DOMException("Share canceled", "AbortError");

test.each([
  ["saves the image", async () => {}, undefined],
  ["closes the share sheet", () => Promise.reject(closed), undefined],
  [
    "has to tap again to open the share sheet",
    () => Promise.reject(new DOMException("", "NotAllowedError")),
    "failed",
  ],
])(
  "an iPhone shows its share sheet to save an image, and the player %s: returns $2",
  async (_, share, result) => {
    vi.stubGlobal("fetch", async () => new Response(new Blob(["qr"], { type: "image/png" })));
    const onShare = vi.fn(share);
    Object.assign(navigator, { standalone: false, canShare: () => true, share: onShare });
    expect(await savePicture("/qr.png", "QR BCA")).toBe(result);
    expect(onShare).toHaveBeenCalledWith({ files: [expect.objectContaining({ type: "image/png" })] });
  },
);
