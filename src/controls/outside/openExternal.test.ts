/*
 * Holds a deposit open to show that `openExternal` replaces the client only when no write request
 * is pending.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { useSiteMutation } from "../useSiteMutation";
import { openExternal } from "./openExternal";

test("if the browser blocks new tabs, an external link replaces the client, unless a deposit is pending", async () => {
  vi.stubGlobal("open", () => null);
  const page = { href: "" };
  // A plain object records the new address without navigating.
  vi.stubGlobal("location", page);
  let respond = () => {};
  const { result } = renderHook(() => useSiteMutation("deposit"));
  act(() => void result.current[1](() => new Promise<void>((resolve) => (respond = resolve))));
  expect(await openExternal("https://chat.example/")).toBe(false);
  expect(page.href).toBe("");
  // Completing the deposit inside `act` lets the hook finish its update before the second attempt.
  await act(async () => respond());
  expect(await openExternal("https://chat.example/")).toBe(true);
  expect(page.href).toBe("https://chat.example/");
});
