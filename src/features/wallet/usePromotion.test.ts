/*
 * Runs `usePromotion` against a fake back office, through its two ways in: choosing a listed
 * promotion, and entering a code and applying it. The first test follows one hook through
 * confirmation, replacement, refusal and clearing, so its steps depend on their order. The second
 * covers how an unapplied code blocks the form.
 */
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { useDialogs } from "~/controls/dialogs/dialogs";
import type { HttpRequest } from "~/platform/http";
import { fakeBackOffice, withStatus } from "~/testing/fakeBackOffice";
import { usePromotion } from "./usePromotion";

const office = fakeBackOffice({
  // The ID repeats the requested code, so a test can tell which request was answered. "OLD" is the
  // one code that is refused.
  promo_details: ({ form }: HttpRequest) =>
    form?.select_name === "OLD"
      ? withStatus(422, { message: "This promotion is over." })
      : { data: { id: `id of ${form?.select_name}`, title: "Good" } },
});
const createPromotion = (code: string) => ({ code, title: code, afterTurnover: false });

test("uses a promotion once the back office has confirmed it, until it is replaced, refused or cleared", async () => {
  const { result } = renderHook(() => usePromotion({ confirmListed: true }));
  const readPromotionId = () => result.current.promotion?.id;

  act(() => result.current.choose(createPromotion("A")));
  expect([result.current.checking, readPromotionId()]).toEqual([true, undefined]);
  // The response for promotion A is ignored, whether it arrives before or after the one for B.
  act(() => result.current.choose({ ...createPromotion("B"), notes: "From B only" }));
  await waitFor(() => expect(readPromotionId()).toBe("id of B"));
  // The response has no notes, so these must be kept from the promotion that was chosen.
  expect(result.current.promotion?.notes).toBe("From B only");

  act(() => result.current.choose(createPromotion("OLD")));
  await waitFor(() => expect(result.current.checking).toBe(false));
  // A refusal leaves nothing selected: promotion B, confirmed before, doesn't come back.
  expect([readPromotionId(), result.current.source]).toEqual([undefined, undefined]);
  expect(useDialogs.getState().dialogs.at(-1)?.content).toMatchObject({ message: "This promotion is over." });

  act(() => result.current.enterCode(" NEW1 "));
  // A separate `act` lets the hook render with the code first, so `apply` is taken from that
  // render. The spaces around "NEW1" must not reach the request, or the ID would differ.
  act(() => result.current.apply());
  await waitFor(() => expect(readPromotionId()).toBe("id of NEW1"));
  expect(result.current.promotion?.notes).toBeUndefined();
  act(() => result.current.clear());
  expect([readPromotionId(), result.current.code]).toEqual([undefined, ""]);
});

test("an entered code that wasn't applied blocks the form until a listed promotion is chosen", async () => {
  const { result } = renderHook(() => usePromotion());
  expect(await result.current.field.validate()).toBeUndefined();
  act(() => result.current.enterCode("NEW1"));
  // `act` lets the hook render again after validation, so that `notApplied` is read from the
  // updated result.
  await act(async () => expect(await result.current.field.validate()).toBe("applyPromoFirst"));
  expect(result.current.notApplied).toBe(true);
  act(() => result.current.choose(createPromotion("A")));
  expect(await result.current.field.validate()).toBeUndefined();
  // Without `confirmListed`, a listed promotion is used without asking the back office, and typing
  // a code sends nothing either.
  expect(office.requests("promo_details")).toEqual([]);
});
