/**
 * This server under its other name. For a browser that is a foreign one: companies that take payments or make games
 * have an origin and cookies of their own there. Only on this machine.
 */
export const asOtherOrigin = (address: string) =>
  address.replace(/(?<=\/\/)(localhost|127\.0\.0\.1)/, (name) =>
    name === "localhost" ? "127.0.0.1" : "localhost",
  );
