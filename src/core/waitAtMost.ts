/** Resolves to `undefined` if the promise takes longer than `timeout` milliseconds. The promise isn't cancelled. */
export const waitAtMost = <T>(timeout: number, promise: Promise<T>): Promise<T | undefined> =>
  Promise.race([promise, new Promise<undefined>((resolve) => setTimeout(resolve, timeout))]);
