import { flag, object, text } from "./read";

/** Login with the code of an authenticator app, and what the app needs to know. */
export type TwoFactor = { enabled: boolean; secret?: string; picture?: string };

/** After a switch the back office may answer with the new state alone. */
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
