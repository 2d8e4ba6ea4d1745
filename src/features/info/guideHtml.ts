import { type TextKey, t } from "~/core/texts/texts";

/** Our texts name a button of the client by its key, "{MenuFunds}": it reads there as it does on the button. */
export const guideHtml = (key: TextKey): string =>
  t(key).replace(/\{([^{}]+)\}/g, (_, button: string) => `<b>${t(button as TextKey)}</b>`);
