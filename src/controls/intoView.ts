/**
 * The `ref` of what came of a try: on a low screen it would come below the edge. Written within a component it would be
 * a new function, and called, at each letter that is typed.
 */
export const intoView = (element: HTMLElement | null): void => element?.scrollIntoView({ block: "nearest" });
