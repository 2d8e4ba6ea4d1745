/*
 * Replaces the download and the share sheet with fakes, and checks how the outcome of sharing
 * becomes the result of `savePicture`.
 */
import { afterEach, expect, test, vi } from "vitest";
import { savePicture } from "./pictures";

// The mere presence of `standalone` selects the share sheet, so it must not remain after a test.
afterEach(() => void Reflect.deleteProperty(navigator, "standalone"));

/**
 * `savePicture` tells a closed share sheet from a failure by the name `AbortError`, not by the
 * message.
 */
const closed = new DOMException("Share canceled", "AbortError");

test.each([
  ["no error if the player saves the image", async () => {}, undefined],
  ["no error if the player closes the share sheet", () => Promise.reject(closed), undefined],
  [
    '"failed" if the browser requires another tap',
    () => Promise.reject(new DOMException("", "NotAllowedError")),
    "failed",
  ],
])("on an iPhone, `savePicture` opens the share sheet, and returns %s", async (_, share, result) => {
  vi.stubGlobal("fetch", async () => new Response(new Blob(["qr"], { type: "image/png" })));
  const onShare = vi.fn(share);
  Object.assign(navigator, { standalone: false, canShare: () => true, share: onShare });
  expect(await savePicture("/qr.png", "QR BCA")).toBe(result);
  expect(onShare).toHaveBeenCalledWith({ files: [expect.objectContaining({ type: "image/png" })] });
});
