import { afterEach, expect, test, vi } from "vitest";
import { savePicture } from "./pictures";

afterEach(() => void Reflect.deleteProperty(navigator, "standalone"));

const closed = new DOMException("Share canceled", "AbortError");

test.each([
  ["saved it", async () => {}, undefined],
  ["closed the sheet", () => Promise.reject(closed), undefined],
  ["has to tap again", () => Promise.reject(new DOMException("", "NotAllowedError")), "failed"],
])("an iPhone asks by its own sheet what to do with a picture; the player %s", async (_, share, told) => {
  vi.stubGlobal("fetch", async () => new Response(new Blob(["qr"], { type: "image/png" })));
  const asked = vi.fn(share);
  Object.assign(navigator, { standalone: false, canShare: () => true, share: asked });
  expect(await savePicture("/qr.png", "QR BCA")).toBe(told);
  expect(asked).toHaveBeenCalledWith({ files: [expect.objectContaining({ type: "image/png" })] });
});
