/*
 * Checks the path from a tap in the panel to the navigation and selection stores.
 */
import { render } from "@testing-library/react";
import { expect, test } from "vitest";
import { useNavigationState } from "~/core/navigationState";
import { useSelectionState } from "~/core/selectionState";
import { InfoPanel } from "./InfoPanel";

test("a tap on the deposit topic opens the matching question on the information page", () => {
  const { getByRole } = render(<InfoPanel look="tarvel" />);
  // The name is the button's `aria-label`, not its visible text, which is the same for all topics.
  getByRole("button", { name: "View More: info2" }).click();
  expect(useNavigationState.getState().pageKey).toBe("Info");
  // Compares these three fields and ignores the rest of the store.
  expect(useSelectionState.getState()).toMatchObject({
    infoSection: "Faq",
    faqCategory: "Deposits",
    faqItemIndex: 6,
  });
});
