import { appInfo } from "~/platform/appInfo";
import { type HttpRequest, sendRequest } from "~/platform/http";
import { settings } from "./settings";
import { siteConfig } from "./siteState";

const collectStrings = (sent: unknown): string[] => {
  if (typeof sent === "object" && sent) return Object.values(sent).flatMap(collectStrings);
  return sent == null || sent === "" ? [] : [String(sent)];
};

/**
 * Removes the request's data from an error message, because it may contain a password. Longer values are replaced
 * first, because they may contain shorter ones.
 */
export const redactRequestData = (message: string, { json, form }: HttpRequest): string =>
  collectStrings([json, form])
    .sort((a, b) => b.length - a.length)
    .reduce((redacted, sent) => redacted.replaceAll(sent, "…"), message);

/** Sends an error to the crash reporting service if the site has enabled it. */
export const reportAppError = (errorCode: string, route: string, message: string) => {
  const config = siteConfig();
  if (!config?.errorReportingEnabled || !settings.crashUrl || !settings.crashKey) return;
  const version = appInfo.version;
  const fields = new URLSearchParams([
    ["error_code", errorCode],
    ["agent_code", config.siteCode ?? ""],
    ["route", route],
    ["message", `${message}--${version}`],
    ["app_version", version],
  ]);
  sendRequest({
    method: "POST",
    url: `${settings.crashUrl}v2/crash-report/report-error.php`,
    headers: { "Content-Type": "application/x-www-form-urlencoded", Apikey: settings.crashKey },
    text: fields.toString(),
  }).catch(() => {});
};
