/**
 * Swaps `localhost` and `127.0.0.1`. Browsers treat the result as another origin with separate cookies, like the
 * servers of payment gateways and game providers. This only works if the browser runs on the same machine.
 */
export const toOtherOrigin = (url: string) =>
  url.replace(/(?<=\/\/)(localhost|127\.0\.0\.1)/, (name) =>
    name === "localhost" ? "127.0.0.1" : "localhost",
  );
