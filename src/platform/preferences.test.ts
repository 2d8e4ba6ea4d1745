import { afterEach, expect, test, vi } from "vitest";
import { readFlag, readText, writeFlag, writeText } from "./preferences";

const refusal = () => {
  throw new DOMException("Refused", "SecurityError");
};

afterEach(() => {
  vi.unstubAllGlobals();
  localStorage.clear();
});

test("works without a storage, and with a full one", () => {
  writeText("Language", "english");
  vi.stubGlobal("localStorage", {
    getItem: () => "english",
    setItem: refusal,
    removeItem: refusal,
  });
  writeText("Language", "thai");
  expect(readText("Language")).toBe("thai");
  vi.stubGlobal("localStorage", { getItem: refusal, setItem: refusal, removeItem: refusal });
  writeText("email", "a@example.com");
  writeText("Language", undefined);
  expect([readText("email"), readText("Language")]).toEqual(["a@example.com", undefined]);
});

test("a flag is what was written as one; anything else is absent", () => {
  writeFlag("flag", false);
  writeText("odd", '{"a":1}');
  expect([readFlag("flag"), readFlag("odd"), readFlag("none")]).toEqual([false, undefined, undefined]);
  writeFlag("flag", undefined);
  expect(localStorage.getItem("flag")).toBeNull();
});
