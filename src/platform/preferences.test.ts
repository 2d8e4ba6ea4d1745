import { afterEach, expect, test, vi } from "vitest";
import {
  readFlag,
  readText,
  readTexts,
  readWhole,
  writeFlag,
  writeText,
  writeTexts,
  writeWhole,
} from "./preferences";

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

test("keeps kinds apart; what was written by somebody else is absent", () => {
  writeFlag("flag", false);
  writeWhole("whole", -12);
  writeTexts("texts", ["a", "b,c"]);
  expect([readFlag("flag"), readWhole("whole"), readTexts("texts")]).toEqual([false, -12, ["a", "b,c"]]);
  writeText("odd", '{"a":1}');
  expect([readFlag("odd"), readWhole("odd"), readTexts("odd"), readTexts("none")]).toEqual(
    Array(4).fill(undefined),
  );
  writeWhole("whole", undefined);
  expect(localStorage.getItem("whole")).toBeNull();
});
