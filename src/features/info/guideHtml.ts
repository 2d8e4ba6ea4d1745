import { type TextKey, t } from "~/core/texts/texts";

/** Translates a text and replaces placeholders such as "{MenuFunds}" with the label of that button. */
export const guideHtml = (key: TextKey): string =>
  t(key).replace(/\{([^{}]+)\}/g, (_, button: string) => `<b>${t(button as TextKey)}</b>`);
