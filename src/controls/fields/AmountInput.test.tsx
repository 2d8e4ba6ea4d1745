/*
 * Tests `AmountInput` inside a small form that holds its value, from the raw edit to the
 * reformatted text, the caret and the reported amount. The helpers first put the edited text and
 * caret into the real input and then fire the `input` event, because the component reads all
 * three. The form copies its state to `currentAmount` on each render, so a test can compare the
 * number with the text on screen.
 */
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { formatAmount } from "~/core/amounts";
import { AmountInput } from "./AmountInput";

let currentAmount: number | undefined;

function Form({ start }: { start?: number }) {
  const [value, setValue] = useState(start);
  currentAmount = value;
  return <AmountInput label="Amount" value={value} onChange={setValue} />;
}

/** The text with "|" at the caret, as in "1,2|34". */
const textWithCaret = (field: HTMLInputElement) =>
  `${field.value.slice(0, field.selectionStart ?? 0)}|${field.value.slice(field.selectionStart ?? 0)}`;

const renderField = (value?: number) => {
  render(<Form start={value} />);
  return screen.getByLabelText<HTMLInputElement>("Amount");
};

/** Changes the text and the caret before the event, as browsers do. */
const edit = (field: HTMLInputElement, edited: string, inputType: string, data?: string) => {
  const caret = edited.indexOf("|");
  // React overrides `value` on the element itself to remember the last text it knows. The
  // prototype's setter bypasses that, so React notices the change. A plain assignment would make
  // it ignore the event.
  const native = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value");
  native?.set?.call(field, edited.replace("|", ""));
  // Comes after the text, because setting the text moves the caret.
  field.setSelectionRange(caret, caret);
  fireEvent(field, new InputEvent("input", { bubbles: true, inputType, data }));
};

// The number after the expected text is the expected amount, and the next one is the amount before
// the edit. Removing just a comma leaves the digits of "1,234,567" unchanged, so the component
// also deletes a neighbour: the 4 for Backspace, the 5 for Delete. A sixteenth digit exceeds the
// limit of 15, so the old amount stays.
test.each([
  ["typing a fourth digit", "1234|", "1,234|", 1234, 123, "insertText"],
  ["typing a digit in the middle", "1,92|34", "19,2|34", 19234, 1234, "insertText"],
  ["typing a letter", "1,2x|34", "1,2|34", 1234, 1234, "insertText"],
  ["deleting a digit in the middle", "1,23|,567", "123,|567", 123567, 1234567, "deleteContentBackward"],
  ["pressing Backspace after a comma", "1,234|567", "123,|567", 123567, 1234567, "deleteContentBackward"],
  ["pressing Delete before a comma", "1,234|567", "123,4|67", 123467, 1234567, "deleteContentForward"],
  [
    "typing a sixteenth digit",
    "123,456,789,012,3456|",
    "123,456,789,012,345|",
    123456789012345,
    123456789012345,
    "insertText",
  ],
])(
  '%s makes the field change %s to %s ("|" is the caret) and set the amount to %i',
  (_, edited, after, expectedAmount, before, inputType) => {
    const field = renderField(before);
    edit(field, edited, inputType);
    expect(textWithCaret(field)).toBe(after);
    expect(currentAmount).toBe(expectedAmount);
  },
);

test("deleting the only digit leaves the field empty, without an amount", () => {
  const field = renderField(5);
  edit(field, "|", "deleteContentBackward");
  expect(textWithCaret(field)).toBe("|");
  // An empty field means no amount, which is different from 0.
  expect(currentAmount).toBeUndefined();
});

const type = (field: HTMLInputElement, keys: string) => {
  for (const key of keys) {
    // Read anew for each key, because the field reformats its text and moves the caret after every
    // event.
    const caret = field.selectionEnd ?? 0;
    edit(field, `${field.value.slice(0, caret)}${key}|${field.value.slice(caret)}`, "insertText", key);
  }
};

// Whether a point or comma separates decimals can depend on later keys: "50.00" still means 50,
// but one more 0 turns it into 50,000. Decimals stay visible without counting, so "125.50" sets
// 125.
test.each([
  ["125.50", "125.50|", 125],
  ["125,5", "125.5|", 125],
  ["50.000", "50,000|", 50000],
  ["50,0000", "500,000|", 500000],
  ["1.250.000,50", "1,250,000.50|", 1250000],
  ["1.2345678", "1.2345678|", 1],
  ["1,2345678", "1.2345678|", 1],
  ["1.00005", "1.00005|", 1],
  ["12.5000", "125,000|", 125000],
  ["12..500", "12,500|", 12500],
  ["0.00234567", "0.00234567|", 0],
  [".5", "0.5|", 0],
  ["007", "7|", 7],
  ["２５０", "250|", 250],
])(
  'typing %j shows %j ("|" is the caret) and sets the amount to %s, which the field shows on blur',
  (keys, shown, expectedAmount) => {
    const field = renderField();
    type(field, keys);
    expect(textWithCaret(field)).toBe(shown);
    expect(currentAmount).toBe(expectedAmount);
    // Blur drops the remembered decimals, so "125.50" becomes "125" while the amount stays the
    // same.
    fireEvent.blur(field);
    expect(field.value).toBe(formatAmount(expectedAmount));
    expect(currentAmount).toBe(expectedAmount);
  },
);

test('typing a decimal point in "12,500" results in "125.00", and deleting the point restores "12,500"', () => {
  const field = renderField(12500);
  field.setSelectionRange(4, 4);
  type(field, ".");
  expect(textWithCaret(field)).toBe("125.|00");
  // Two digits follow the caret before and after the edit. The caret is placed by that count, so
  // the returning comma doesn't shift it.
  edit(field, "125|00", "deleteContentBackward");
  expect(textWithCaret(field)).toBe("12,5|00");
  expect(currentAmount).toBe(12500);
});

test.each([
  ["1.2345", ["1,234|", "123|", "12|"]],
  ["50.0005", ["50,000|", "5,000|", "500|"]],
])('after typing %j, pressing Backspace repeatedly shows %j ("|" is the caret)', (keys, steps) => {
  const field = renderField();
  type(field, keys);
  for (const step of steps) {
    // Cutting "1,234" leaves "1,23", which looks like a decimal comma. The expected "123" shows
    // that it must still be read as grouping.
    edit(field, `${field.value.slice(0, -1)}|`, "deleteContentBackward");
    expect(textWithCaret(field)).toBe(step);
  }
});

test("typing digits before or after the amount 0 replaces the 0", () => {
  // The two positions take different paths. Before the 0, the text after the caret is discarded.
  // After it, "05" loses its leading zero.
  for (const caret of [0, 1]) {
    const field = renderField(0);
    field.setSelectionRange(caret, caret);
    type(field, "50");
    expect(textWithCaret(field)).toBe("50|");
    // `getByLabelText` fails if it finds two fields, so the first one must be gone before the next
    // round.
    cleanup();
  }
});

/** Inserts several characters at once, as pasting does. */
const insert = (field: HTMLInputElement, text: string) => {
  const head = field.value.slice(0, field.selectionStart ?? 0);
  // Passing the whole text as `data` makes the component treat it as inserted at once, so it goes
  // through `extractNumber` instead of being read key by key.
  edit(field, `${head}${text}|${field.value.slice(field.selectionEnd ?? 0)}`, "insertFromPaste", text);
};

// Covers points, commas, spaces and Indian grouping, with currency signs on either side. Unlike
// typed decimals, pasted ones disappear at once, without a blur: "12.5" shows 12.
test.each([
  ["250000", 250000],
  ["1,234", 1234],
  ["Rp 1.250.000,50", 1250000],
  ["Rp 1.250.000,-", 1250000],
  ["IDR1,250,000.50", 1250000],
  ["250,000.00 VND", 250000],
  ["250.000,00 ₫", 250000],
  ["250.000.00", 250000],
  ["1 250 000", 1250000],
  ["1\u00a0250\u202f000,00", 1250000],
  ["₹12,50,000.00", 1250000],
  ["２５０，０００", 250000],
  ["12.5", 12],
  ["0,5", 0],
  [".50", 0],
  ["Rp.50.000", 50000],
  ["0.00012345 BTC", 0],
])("pasting %j sets the amount to the whole number %s", (text, expectedAmount) => {
  const field = renderField();
  insert(field, text);
  expect(currentAmount).toBe(expectedAmount);
  expect(field.value).toBe(formatAmount(expectedAmount));
});

// Guessing could produce a wrong amount, for example from a date or from an account number next to
// a sum. The component restores the previous text and doesn't call `onChange`.
test.each([
  "none",
  "250k",
  "1,5 triệu",
  "250.000đ ngày 12/03",
  "12.03.2025",
  "2 250.000",
  "BCA 1234567001 Rp 250.000",
])("pasting %j leaves the field empty, because the amount is unclear", (text) => {
  const field = renderField();
  insert(field, text);
  expect(currentAmount).toBeUndefined();
  expect(field.value).toBe("");
});

test("pasted digits replace the selected text, even if both begin with the same digit", () => {
  const field = renderField();
  type(field, "1.234");
  // Selects all five characters of "1,234". The component must cut the pasted text off by its own
  // length, not by comparing old and new text, which share the leading 1.
  field.setSelectionRange(0, 5);
  insert(field, "12345");
  expect(textWithCaret(field)).toBe("12,345|");
});

test("a pasted amount is inserted at the caret, and pasted text without a clear amount is ignored", () => {
  const field = renderField(12345);
  // Selects "2,3" in "12,345". The paste counts as 60, so 1, 60 and 45 join to 16045. The later
  // "000" goes in after 160, which gives 16000045.
  field.setSelectionRange(1, 4);
  insert(field, "60.00 ₫");
  expect(textWithCaret(field)).toBe("16,0|45");
  insert(field, "12/03");
  expect(textWithCaret(field)).toBe("16,0|45");
  insert(field, "000");
  expect(textWithCaret(field)).toBe("16,000,0|45");
});
