/*
 * Checks how `sendNatively` turns a request into options for Capacitor's HTTP client, and
 * Capacitor's result or error back into a status and text. The client is a mock, so nothing is
 * sent: a test first sets the reply, then calls `sendNatively`, then looks at the returned value
 * or the first recorded call.
 */
import { CapacitorHttp } from "@capacitor/core";
import { beforeEach, expect, test, vi } from "vitest";
import { sendNatively } from "./nativeHttp";

// Vitest moves this call above the imports, so `sendNatively` gets the same mock that the tests
// configure.
vi.mock("@capacitor/core", () => ({ CapacitorHttp: { request: vi.fn() } }));
const request = vi.mocked(CapacitorHttp.request);

const url = "https://site.example/api/x";
const setResult = (data: unknown, type = "application/json", status = 200) =>
  request.mockResolvedValue({ status, data, headers: { "Content-Type": type }, url });

// The reset also removes the default reply, so it has to be set again afterwards. Without the
// reset, `mock.calls[0]` could be a request from an earlier test.
beforeEach(() => {
  request.mockReset();
  setResult({});
});

test("a form is sent as a list of fields, with files in base64 and their names as UTF-8 bytes", async () => {
  const picture = new File([new Uint8Array([0, 250, 251])], 'Beleg "März".png', { type: "image/png" });
  await sendNatively(
    {
      method: "POST",
      url,
      headers: { "Content-Type": "application/json", "d-key": "A" },
      form: { note: "Überweisung", picture },
    },
    1000,
  );
  // The JSON content type is replaced because the form decides it, while `d-key` is kept. In the
  // file name, each quote becomes `%22`, and `ä` becomes the two bytes C3 and A4.
  expect(request.mock.calls[0]?.[0]).toMatchObject({
    method: "POST",
    url,
    headers: { "content-type": "multipart/form-data", "d-key": "A" },
    dataType: "formData",
    data: [
      { key: "note", type: "string", value: "Überweisung" },
      {
        key: "picture",
        type: "base64File",
        value: "APr7",
        // One character per byte, because Android's client only sends the lower byte of each character.
        fileName: "Beleg %22M\u00c3\u00a4rz%22.png",
        contentType: "image/png",
      },
    ],
  });
});

// `Saved` is valid JSON once it is put in quotes, so the quotes are restored. The HTML contains
// quotes itself, so quoting it gives invalid JSON and it is returned unchanged.
test.each([
  ["an object", { a: 1 }, "application/json", '{"a":1}'],
  ["a number", 5, "application/json", "5"],
  ["a JSON string, which arrives without quotes", "Saved", "application/json; charset=utf-8", '"Saved"'],
  ["HTML with a JSON content type", '<p class="x">Oops</p>', "application/json", '<p class="x">Oops</p>'],
  ["JSON with an HTML content type", '{"a":1}', "text/html", '{"a":1}'],
  ["empty", "", "application/json", ""],
])("`sendNatively` returns the original body if the response is %s", async (_, data, type, body) => {
  setResult(data, type, 422);
  expect(await sendNatively({ method: "GET", url }, 1000)).toEqual({ status: 422, body });
});

const rejectNextRequest = (code: string, message: string) =>
  request.mockRejectedValueOnce(Object.assign(new Error(message), { code }));

test("a response with a number that is too large for Capacitor is read from its error message", async () => {
  rejectNextRequest("NumberFormatException", 'For input string: "91234567890"');
  expect(await sendNatively({ method: "GET", url }, 1000)).toEqual({ status: 200, body: "91234567890" });
});

test("`sendNatively` rejects if the host is unknown", async () => {
  // Only the code `NumberFormatException` is turned into a response, so this error is passed on.
  rejectNextRequest("UnknownHostException", "No host");
  await expect(sendNatively({ method: "GET", url }, 1000)).rejects.toThrow("No host");
});

// The first target is resolved against the request's URL: from `/api/x`, `..` leads to the root.
test.each([
  ["../order?id=7", "an absolute URL", "https://site.example/order?id=7"],
  ["intent://pay/7#Intent;end", "an empty string, because it isn't a web page", ""],
])("`sendNatively` returns the target of a redirect to %j as %s", async (Location, _, redirectTo) => {
  request.mockResolvedValue({ status: 302, data: "", headers: { Location }, url });
  expect(await sendNatively({ method: "GET", url, manualRedirect: true }, 1000)).toMatchObject({
    redirectTo,
  });
  expect(request.mock.calls[0]?.[0]).toMatchObject({
    disableRedirects: true,
    headers: { "user-agent": navigator.userAgent },
  });
});

// Half of 5001 is 2500.5, which is rounded up because the timeout must be an integer. Half of
// 60,000 is above the limit of 10,000.
test.each([
  [5001, 2501],
  [60_000, 10_000],
])("a request with a timeout of %i ms has to connect within %i ms", async (timeout, connectTimeout) => {
  await sendNatively({ method: "POST", url }, timeout);
  expect(request.mock.calls[0]?.[0]).toMatchObject({ connectTimeout, readTimeout: timeout });
});
