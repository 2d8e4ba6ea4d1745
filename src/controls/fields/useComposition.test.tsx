/*
 * Simulates keyboards that compose words, in a form with a text field and an amount field.
 * `compose` edits the field as a browser would and checks that the raw text stays untouched, and
 * `endComposition` waits until the formatted text may appear. `Fields` copies its state to
 * `formValues` on each render, so the tests can compare what the player sees with what the form
 * would send.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { AmountInput } from "./AmountInput";
import { TextField } from "./TextField";

let formValues: { name: string; amount?: number };
/**
 * Makes the stored value differ from the composed text: "hânoi" is stored as "hnoi", because "â"
 * is outside a-z.
 */
const onlyLetters = (typed: string) => typed.replace(/[^a-z]/gi, "");

function Fields() {
  const [name, setName] = useState("");
  const [amount, setAmount] = useState<number | undefined>(1234);
  formValues = { name, amount };
  return (
    <>
      <TextField label="Name" maxLength={8} value={name} onChange={(typed) => setName(onlyLetters(typed))} />
      <AmountInput label="Amount" value={amount} onChange={setAmount} />
      <button type="button" onClick={() => setName("")}>
        Clear
      </button>
    </>
  );
}

/** The text with "|" at the caret, as in "1,2|34". */
const textWithCaret = (field: HTMLInputElement) =>
  `${field.value.slice(0, field.selectionStart ?? 0)}|${field.value.slice(field.selectionStart ?? 0)}`;

/** Changes the text and the caret before the event, as browsers do. The field must leave both unchanged. */
const compose = (field: HTMLInputElement, text: string) => {
  const caret = text.indexOf("|");
  // React tracks assignments to `field.value` on the element itself, and would then ignore the
  // event as no change. The setter of the prototype bypasses this tracking, so `onChange` runs.
  const native = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value");
  native?.set?.call(field, text.replace("|", ""));
  field.setSelectionRange(caret, caret);
  fireEvent(field, new InputEvent("input", { bubbles: true, isComposing: true }));
  expect(textWithCaret(field)).toBe(text);
};

const endComposition = async (field: HTMLInputElement) => {
  fireEvent.compositionEnd(field);
  // `end` does its work in a timer. This timer is queued later, so it fires after that one, and
  // `act` applies the resulting updates.
  await act(() => vi.waitFor(() => new Promise((resolve) => setTimeout(resolve))));
};

// The steps matter as well as the last text, because a further digit can change the meaning of a
// point. "50.00" is 50 with decimals, but "50.000" is 50,000. "1.234" is 1,234, but "1.2345" is 1
// with decimals. In "1,298|34", two digits follow the caret, so it ends up in "129,8|34", although
// the comma has moved.
test.each([
  ["Name", ["h|", "hâ|", "hâno|", "hânoi|"], "hnoi|", { name: "hnoi", amount: 1234 }],
  ["Name", ["lan|", "lan |"], "lan|", { name: "lan", amount: 1234 }],
  ["Name", ["lannguyenthi|"], "lannguye|", { name: "lannguye", amount: 1234 }],
  ["Amount", ["1,29|34", "1,298|34"], "129,8|34", { name: "", amount: 129834 }],
  ["Amount", ["123|4", "12|4", "1|4"], "1|4", { name: "", amount: 14 }],
  ["Amount", ["1,23|", "1,2|"], "12|", { name: "", amount: 12 }],
  ["Amount", ["500000.|", "500000.00|"], "500,000.00|", { name: "", amount: 500000 }],
  ["Amount", ["50,0|", "50,00|"], "50.00|", { name: "", amount: 50 }],
  ["Amount", ["50.00|", "50.000|"], "50,000|", { name: "", amount: 50000 }],
  ["Amount", ["1.234|", "1.2345|", "1.2345678|"], "1.2345678|", { name: "", amount: 1 }],
  ["Amount", ["12,345|", "12,3456|", "12,345678|"], "12.345678|", { name: "", amount: 12 }],
  ["Amount", ["1.250.000|", "1.250.000,50|"], "1,250,000.50|", { name: "", amount: 1250000 }],
  ["Amount", ["1,234,567,890,123,45600|"], "1,234|", { name: "", amount: 1234 }],
])(
  'IME input in the field %s, steps %j ("|" is the caret): the field shows %j, and the form values are %j',
  async (label, steps, shown, expectedValues) => {
    render(<Fields />);
    const field = screen.getByLabelText<HTMLInputElement>(label);
    // `end` restores the caret only in the focused field.
    field.focus();
    fireEvent.compositionStart(field);
    for (const step of steps) compose(field, step);
    // The value has to be correct before the composition ends, because a form can be sent at any time.
    expect(formValues).toEqual(expectedValues);
    await endComposition(field);
    expect(textWithCaret(field)).toBe(shown);
    expect(formValues).toEqual(expectedValues);
  },
);

test("keeps IME input that starts before the previous composition has been processed", async () => {
  render(<Fields />);
  const field = screen.getByLabelText<HTMLInputElement>("Name");
  compose(field, "hâ|");
  const ended = endComposition(field);
  // This input arrives before the timer of the first composition fires. `end` removes only the
  // composed text it knew when its event occurred, so the newer "hân" has to survive.
  compose(field, "hân|");
  await ended;
  expect(field.value).toBe("hân");
});

test("shows a value immediately if the form changes it during IME input", () => {
  render(<Fields />);
  const field = screen.getByLabelText<HTMLInputElement>("Name");
  compose(field, "hân|");
  // No composition end is fired here. The stored name changes from "hn" to "", and this difference
  // alone has to discard the composed text.
  fireEvent.click(screen.getByText("Clear"));
  expect(field.value).toBe("");
});
