/**
 * A `ref` for result messages, which may be outside the visible area on low screens. Defined outside of components,
 * because React would call a new function after every character typed.
 */
export const scrollIntoView = (element: HTMLElement | null): void =>
  element?.scrollIntoView({ block: "nearest" });
