import type { BackOffice } from "./backOffice.ts";
import { createCaptchaUrl } from "./drawings.ts";
import { readJson } from "./requestBody.ts";
import type { Session } from "./sessions.ts";
import type { Site } from "./site.ts";

/** The form for a forgotten password has a separate captcha. */
export type CaptchaForm = "forgotPassword" | "form";
export type Captchas = Partial<Record<CaptchaForm, { count: number; code?: string }>>;

/** The codes of a session are 1234, 2345, 3456 and so on, so that tests know them. */
const getCode = (first: number) => [0, 1, 2, 3].map((offset) => (first + offset) % 10).join("");

const sizes: Record<string, [width: number, height: number]> = { wide: [200, 40], high: [100, 80] };

/** Replaces the previous captcha of the same form. */
const createCaptcha = (session: Session, form: CaptchaForm, shape: string) => {
  const count = (session.captchas[form]?.count ?? 0) + 1;
  const code = getCode(count);
  session.captchas[form] = { count, code };
  return createCaptchaUrl(code, sizes[shape] ?? [120, 40]);
};

const isCorrectCode = (session: Session, form: CaptchaForm, typed: unknown) =>
  typed !== undefined && session.captchas[form]?.code === typed;

/** Checks the captcha of a submitted form. Each captcha is only valid for one attempt. */
export const consumeCaptcha = (session: Session, form: CaptchaForm, typed: unknown): boolean => {
  const isCorrect = isCorrectCode(session, form, typed);
  const captcha = session.captchas[form];
  if (captcha) captcha.code = undefined;
  return isCorrect;
};

export const addCaptchaEndpoints = (backOffice: BackOffice, site: Site) => {
  const addCaptcha = (form: CaptchaForm, imagePath: string, checkPath: string, field: string) => {
    backOffice.get(imagePath, async (c) =>
      c.json({ data: await createCaptcha(c.var.session, form, site.settings.captcha) }),
    );
    backOffice.post(checkPath, async (c) => {
      const typed = (await readJson(c))[field];
      if (typed === "0000") return c.json({ message: "This captcha has run out." });
      return c.json(isCorrectCode(c.var.session, form, typed) || "false");
    });
  };
  addCaptcha("forgotPassword", "/captcha-image-forgotpw", "/checkForgotPwCaptcha", "forgotPwCaptchaimg");
  addCaptcha("form", "/captcha-image-form", "/checkFormCaptcha", "captcha");
};
