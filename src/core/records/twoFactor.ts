import { flag, object, text } from "./read";

/** Two-factor login with an authenticator app, and the data for its setup. */
export type TwoFactor = { enabled: boolean; secret?: string; picture?: string };

/** After a change, the back office may return only the new state, as a boolean. */
export const readTwoFactor = (data: unknown): TwoFactor | undefined => {
  if (typeof data === "boolean") return { enabled: data };
  const setup = object(object(data)?.fa2);
  if (!setup) return undefined;
  const picture = text(setup.qrcode_img);
  return {
    enabled: flag(setup.enabled, false),
    secret: text(setup.secret),
    picture: picture?.startsWith("data:image/") ? picture : undefined,
  };
};
