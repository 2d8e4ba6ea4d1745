import { expect, test } from "vitest";
import { decodeEntities, isHtml, plainText, title } from "./plainText";

test.each([
  ["a<b and c>d", "a<b and c>d"],
  ["write to <help@demo.example>", "write to <help@demo.example>"],
  ["Slots &amp; tables: 5&nbsp;times, if a<b", "Slots & tables: 5 times, if a<b"],
  ["Fish & chips, R&D", "Fish & chips, R&D"],
  ["one<br>two", "one two"],
  ["<p class='x'>One</p><table><tr><td>1</td><td>2</td></tr></table><script>run()</script>", "One 1 2"],
])("the plain text of %j is %j", (content, words) => {
  expect(plainText(content)).toBe(words);
  expect(isHtml(content)).toBe(/<(br|p)\b/.test(content));
});

test("`decodeEntities` keeps line breaks, and `title` returns `undefined` for HTML without text", () => {
  expect(decodeEntities("1. a &lt; b\n2. c<d")).toBe("1. a < b\n2. c<d");
  expect(title("<p>&nbsp;</p>")).toBeUndefined();
  expect(title(7)).toBe("7");
});
