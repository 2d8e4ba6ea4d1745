import { act, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { AmountInput } from "./AmountInput";
import { TextField } from "./TextField";

let formValues: string | number | undefined;
const onlyLetters = (typed: string) => typed.replace(/[^a-z]/gi, "");

function Fields() {
  const [name, setName] = useState("");
  const [amount, setAmount] = useState<number | undefined>(1234);
  formValues = `${name} ${amount}`;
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
  const native = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value");
  native?.set?.call(field, text.replace("|", ""));
  field.setSelectionRange(caret, caret);
  fireEvent(field, new InputEvent("input", { bubbles: true, isComposing: true }));
  expect(textWithCaret(field)).toBe(text);
};

const endComposition = async (field: HTMLInputElement) => {
  fireEvent.compositionEnd(field);
  await act(() => vi.waitFor(() => new Promise((resolve) => setTimeout(resolve))));
};

test.each([
  ["Name", ["h|", "hâ|", "hâno|", "hânoi|"], "hnoi|", "hnoi 1234"],
  ["Name", ["lan|", "lan |"], "lan|", "lan 1234"],
  ["Name", ["lannguyenthi|"], "lannguye|", "lannguye 1234"],
  ["Amount", ["1,29|34", "1,298|34"], "129,8|34", " 129834"],
  ["Amount", ["123|4", "12|4", "1|4"], "1|4", " 14"],
  ["Amount", ["1,23|", "1,2|"], "12|", " 12"],
  ["Amount", ["500000.|", "500000.00|"], "500,000.00|", " 500000"],
  ["Amount", ["50,0|", "50,00|"], "50.00|", " 50"],
  ["Amount", ["50.00|", "50.000|"], "50,000|", " 50000"],
  ["Amount", ["1.234|", "1.2345|", "1.2345678|"], "1.2345678|", " 1"],
  ["Amount", ["12,345|", "12,3456|", "12,345678|"], "12.345678|", " 12"],
  ["Amount", ["1.250.000|", "1.250.000,50|"], "1,250,000.50|", " 1250000"],
  ["Amount", ["1,234,567,890,123,45600|"], "1,234|", " 1234"],
])(
  "the field %s, composed as %j, shows %j and results in the name and amount %j",
  async (label, steps, shown, expectedValues) => {
    render(<Fields />);
    const field = screen.getByLabelText<HTMLInputElement>(label);
    field.focus();
    fireEvent.compositionStart(field);
    for (const step of steps) compose(field, step);
    // The value has to be correct before the composition ends, because a form can be sent at any time.
    expect(formValues).toBe(expectedValues);
    await endComposition(field);
    expect(textWithCaret(field)).toBe(shown);
    expect(formValues).toBe(expectedValues);
  },
);

test("keeps a word started before the previous composition has ended, and immediately shows a value changed by the form", async () => {
  render(<Fields />);
  const field = screen.getByLabelText<HTMLInputElement>("Name");
  compose(field, "hâ|");
  const ended = endComposition(field);
  compose(field, "hân|");
  await ended;
  expect(field.value).toBe("hân");
  fireEvent.click(screen.getByText("Clear"));
  expect(field.value).toBe("");
});
