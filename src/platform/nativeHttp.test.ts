import { CapacitorHttp } from "@capacitor/core";
import { beforeEach, expect, test, vi } from "vitest";
import { sendNatively } from "./nativeHttp";

vi.mock("@capacitor/core", () => ({ CapacitorHttp: { request: vi.fn() } }));
const request = vi.mocked(CapacitorHttp.request);

const address = "https://site.example/api/x";
const answer = (data: unknown, type = "application/json", status = 200) =>
  request.mockResolvedValue({ status, data, headers: { "Content-Type": type }, url: address });

beforeEach(() => {
  request.mockReset();
  answer({});
});

test("writes a form the way the client wants it", async () => {
  const picture = new File([new Uint8Array([0, 250, 251])], 'Beleg "März".png', { type: "image/png" });
  await sendNatively(
    {
      method: "POST",
      address,
      headers: { "Content-Type": "application/json", "d-key": "A" },
      form: { note: "Überweisung", picture },
    },
    1000,
  );
  expect(request.mock.calls[0]?.[0]).toMatchObject({
    method: "POST",
    url: address,
    headers: { "content-type": "multipart/form-data", "d-key": "A" },
    dataType: "formData",
    data: [
      { key: "note", type: "string", value: "Überweisung" },
      {
        key: "picture",
        type: "base64File",
        value: "APr7",
        // One character a byte, since the client drops the upper half of each.
        fileName: "Beleg %22M\u00c3\u00a4rz%22.png",
        contentType: "image/png",
      },
    ],
  });
});

test.each([
  ["an object", { a: 1 }, "application/json", '{"a":1}'],
  ["a number", 5, "application/json", "5"],
  ["a JSON text, which comes without quotes", "Saved", "application/json; charset=utf-8", '"Saved"'],
  ["a page with a JSON header", '<p class="x">Oops</p>', "application/json", '<p class="x">Oops</p>'],
  ["JSON with another header", '{"a":1}', "text/html", '{"a":1}'],
  ["nothing", "", "application/json", ""],
])("gives the body as it was sent: %s", async (_, data, type, body) => {
  answer(data, type, 422);
  expect(await sendNatively({ method: "GET", address }, 1000)).toEqual({ status: 422, body });
});

test.each([
  ["GET", "NumberFormatException", 'For input string: "91234567890"', { status: 200, body: "91234567890" }],
  ["HEAD", "FileNotFoundException", address, { status: 404, body: "" }],
] as const)("finds the reply in an error: %s, %s", async (method, code, message, reply) => {
  request.mockRejectedValue(Object.assign(new Error(message), { code }));
  expect(await sendNatively({ method, address }, 1000)).toEqual(reply);
});

test("fails when nothing answered", async () => {
  request.mockRejectedValue(Object.assign(new Error("No host"), { code: "UnknownHostException" }));
  await expect(sendNatively({ method: "HEAD", address }, 1000)).rejects.toThrow("No host");
});

test.each([
  [5001, 2501],
  [60_000, 10_000],
])("of %i ms a way that leads nowhere takes no more than %i", async (timeout, connectTimeout) => {
  await sendNatively({ method: "POST", address }, timeout);
  expect(request.mock.calls[0]?.[0]).toMatchObject({ connectTimeout, readTimeout: timeout });
});
