import { fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { AmountInput } from "./AmountInput";

let amount: number | undefined;

function Form({ start }: { start?: number }) {
  const [value, setValue] = useState(start);
  amount = value;
  return <AmountInput label="Amount" value={value} onChange={setValue} />;
}

/** "1,2|34": the text with the caret in it. */
const content = (field: HTMLInputElement) =>
  `${field.value.slice(0, field.selectionStart ?? 0)}|${field.value.slice(field.selectionStart ?? 0)}`;

const start = (value?: number) => {
  render(<Form start={value} />);
  return screen.getByLabelText<HTMLInputElement>("Amount");
};

/** As the browser does it: the text is there with its caret before anybody hears of it. */
const edit = (field: HTMLInputElement, edited: string, inputType: string) => {
  const caret = edited.indexOf("|");
  const native = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value");
  native?.set?.call(field, edited.replace("|", ""));
  field.setSelectionRange(caret, caret);
  fireEvent(field, new InputEvent("input", { bubbles: true, inputType }));
};

test.each([
  ["types the fourth digit", 123, "1234|", "insertText", "1,234|", 1234],
  ["types in the middle", 1234, "1,92|34", "insertText", "19,2|34", 19234],
  ["types a letter", 1234, "1,2x|34", "insertText", "1,2|34", 1234],
  ["deletes in the middle", 1234567, "1,23|,567", "deleteContentBackward", "123,|567", 123567],
  ["deletes a comma backwards", 1234567, "1,234|567", "deleteContentBackward", "123,|567", 123567],
  ["deletes a comma forwards", 1234567, "1,234|567", "deleteContentForward", "123,4|67", 123467],
  ["deletes the last digit", 5, "|", "deleteContentBackward", "|", undefined],
  [
    "types a sixteenth digit",
    123456789012345,
    "123,456,789,012,3456|",
    "insertText",
    "123,456,789,012,345|",
    123456789012345,
  ],
])("a player %s", (_, before, edited, inputType, after, held) => {
  const field = start(before);
  edit(field, edited, inputType);
  expect(content(field)).toBe(after);
  expect(amount).toBe(held);
});

test.each([
  ["1,234", 1234],
  ["Rp 1.250.000,50", 1250000],
  ["12.5", 12],
  ["none", undefined],
])("pasted %s counts as %s", (text, held) => {
  fireEvent.paste(start(), { clipboardData: { getData: () => text } });
  expect(amount).toBe(held);
});
