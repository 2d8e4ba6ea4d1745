import { appInfo } from "~/platform/appInfo";
import { type HttpRequest, sendRequest } from "~/platform/http";
import { settings } from "./settings";
import { siteConfig } from "./siteState";

const textsIn = (sent: unknown): string[] => {
  if (typeof sent === "object" && sent) return Object.values(sent).flatMap(textsIn);
  return sent == null || sent === "" ? [] : [String(sent)];
};

/** The words of a crash may repeat what was sent, such as a password. The longest first: others may be part of it. */
export const redactRequestData = (message: string, { json, form }: HttpRequest): string =>
  textsIn([json, form])
    .sort((a, b) => b.length - a.length)
    .reduce((words, sent) => words.replaceAll(sent, "…"), message);

/** Tells the crash service of a failure that the site wants to hear of. Nobody waits for it. */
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
    address: `${settings.crashUrl}v2/crash-report/report-error.php`,
    headers: { "Content-Type": "application/x-www-form-urlencoded", Apikey: settings.crashKey },
    text: fields.toString(),
  }).catch(() => {});
};
