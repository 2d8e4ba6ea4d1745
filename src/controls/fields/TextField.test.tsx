/*
 * Checks what a `TextField` for digits reports for pasted and for typed text. The tables share one
 * helper, which renders the field, fires a single input event and compares the text given to
 * `onChange`.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { TextField } from "./TextField";

/**
 * The field starts with `1`, because React ignores an input event that doesn't change the value.
 * `typedCharacter` becomes the event's `data`; the cases for pasted text leave it out.
 */
const expectDigits = (value: string, digits: string, typedCharacter?: string) => {
  const onChange = vi.fn();
  render(<TextField label="Number" keyboard="digits" value="1" onChange={onChange} />);
  fireEvent.input(screen.getByLabelText("Number"), { target: { value }, data: typedCharacter });
  expect(onChange).toHaveBeenCalledWith(digits, expect.anything());
};

test.each([
  ["BCA 123-456-7001 a.n. Budi", "1234567001"],
  ["0812 5556 66", "0812555666"],
  ["08125x55666", "0812555666"],
  ["0812-555-666", "0812555666"],
  ["+62 8125556667", "628125556667"],
  ["62 81234567890", "6281234567890"],
  ["0812-55566677", "081255566677"],
  ["011-12345678", "01112345678"],
  ["+852 91234567", "85291234567"],
  ["+62 812-34567890", "6281234567890"],
])("a field for digits turns the pasted text %j into %j", (value, digits) => expectDigits(value, digits));

// Spaces alone don't make a text unclear: `0812 5556 66` above is one number, but `0812555666
// 0812555777` gives an empty text rather than a wrong number.
test.each([
  "0812555666 a/n Sri, 2",
  "0812555666 ที่ 2",
  "1. 0812555666",
  "1.0812555666",
  "0812555666, 2",
  "0812555666 0812555777",
  "1234567890 50.000",
  "50.000 1234567890",
  "014 1234567890",
  "50000 1234567890",
  "50k 0912345678",
  "50k0912345678",
  "09:12 1234567890",
  "12/05 1234567890",
])("a field for digits is empty after pasting %j, because it is unclear which number is meant", (value) =>
  expectDigits(value, ""),
);

// Typed separators are dropped and the digits around them kept, even where a similar pasted text,
// such as `0812555666, 2`, empties the field.
test.each([
  ["-", "1234567890-123", "1234567890123"],
  [",", "1234567890,123", "1234567890123"],
])("after typing %j, a field for digits changes its text %j to %j", (character, value, digits) =>
  expectDigits(value, digits, character),
);
