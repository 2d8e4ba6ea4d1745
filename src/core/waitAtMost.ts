/** This answer, or `undefined` if it takes longer than so many milliseconds. It may still come, and do its good. */
export const waitAtMost = <T>(longest: number, answer: Promise<T>): Promise<T | undefined> =>
  Promise.race([answer, new Promise<undefined>((resolve) => setTimeout(resolve, longest))]);
