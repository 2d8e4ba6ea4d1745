/**
 * Use this as the `ref` of a result message, which may be outside the visible area on low screens. Defined outside of
 * components, because React calls a new `ref` function after each render, such as after every typed character.
 */
export const scrollIntoView = (element: HTMLElement | null): void =>
  element?.scrollIntoView({ block: "nearest" });
