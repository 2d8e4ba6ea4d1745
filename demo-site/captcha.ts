import type { BackOffice } from "./backOffice.ts";
import { captchaUrl } from "./drawings.ts";
import { jsonFields } from "./requestBody.ts";
import type { Session } from "./sessions.ts";
import type { Site } from "./site.ts";

/** The form of a forgotten password has a captcha of its own. */
export type CaptchaOf = "forgotPassword" | "form";
export type Captchas = Partial<Record<CaptchaOf, { shown: number; code?: string }>>;

/** 1234, 2345, 3456 and so on: a session's pictures come in this order, so that tests know them. */
const codeAt = (place: number) => [0, 1, 2, 3].map((next) => (place + next) % 10).join("");

const sizes: Record<string, [width: number, height: number]> = { wide: [200, 40], high: [100, 80] };

/** Each picture ends the one before. */
const newCaptcha = (session: Session, of: CaptchaOf, shape: string) => {
  const shown = (session.captchas[of]?.shown ?? 0) + 1;
  const code = codeAt(shown);
  session.captchas[of] = { shown, code };
  return captchaUrl(code, sizes[shape] ?? [120, 40]);
};

const isRight = (session: Session, of: CaptchaOf, typed: unknown) =>
  typed !== undefined && session.captchas[of]?.code === typed;

/** A form that is sent in uses the captcha up, right or wrong. */
export const useCaptcha = (session: Session, of: CaptchaOf, typed: unknown): boolean => {
  const right = isRight(session, of, typed);
  const captcha = session.captchas[of];
  if (captcha) captcha.code = undefined;
  return right;
};

export const addCaptchas = (backOffice: BackOffice, site: Site) => {
  const offer = (of: CaptchaOf, picture: string, check: string, field: string) => {
    backOffice.get(picture, async (c) =>
      c.json({ data: await newCaptcha(c.var.session, of, site.settings.captcha) }),
    );
    backOffice.post(check, async (c) => {
      const typed = (await jsonFields(c))[field];
      if (typed === "0000") return c.json({ message: "This captcha has run out." });
      return c.json(isRight(c.var.session, of, typed) || "false");
    });
  };
  offer("forgotPassword", "/captcha-image-forgotpw", "/checkForgotPwCaptcha", "forgotPwCaptchaimg");
  offer("form", "/captcha-image-form", "/checkFormCaptcha", "captcha");
};
