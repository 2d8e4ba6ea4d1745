import { randomUUID } from "node:crypto";
import type { Account } from "./accounts.ts";
import { plainMobile } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { countryList } from "./countries.ts";
import { formParts, jsonFields } from "./requestBody.ts";
import { forPlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** What became of a player's wish to be a referrer. */
export type Application = { status: "waiting" | "approved" | "rejected"; reason?: string };

/** A contact that a player is proving to be his. */
export type ContactCheck = { contact: string; prefix: string; successCode?: string };

/** What every message of this site says. */
const messageCode = "123456";

const statusCodes = { waiting: 1, approved: 6, rejected: 7 };

/** The last application as the back office writes it. Whom it has made a referrer by itself has none. */
export const activationRecord = ({ application }: Account) =>
  application ? { status: statusCodes[application.status], reject_reason: application.reason ?? null } : null;

/** Somebody of the site looks at all that wait. */
export const decideApplications = (site: Site, approved: boolean) => {
  for (const player of site.accounts.filter(({ application }) => application?.status === "waiting")) {
    player.referrer = approved;
    player.application = approved
      ? { status: "approved" }
      : { status: "rejected", reason: "The picture can't be read." };
    const news = approved ? "You can now invite your friends." : "Your referral application was rejected.";
    site.notices.notify(player, approved ? 1 : 2, news);
  }
};

/** One text for a number or an address, whichever was sent. */
const contactIn = ({ email, mobileno, contact_country }: Record<string, unknown>) =>
  email ? String(email).toLowerCase() : mobileno ? `${contact_country}-${plainMobile(String(mobileno))}` : "";

const isPng = async (file: File | undefined) =>
  !!file && Buffer.from(await file.slice(0, 8).arrayBuffer()).toString("latin1") === "\x89PNG\r\n\x1a\n";

export const addReferralApplication = (backOffice: BackOffice) => {
  backOffice.get(
    "/activate-referral",
    forPlayer((c, player) =>
      c.json({
        data: {
          countryList,
          isMobile: true,
          userBanks: player.receivingAccounts.map(({ id, provider, holder, number, method }) => ({
            id,
            provider_name: provider,
            acc_name: holder,
            acc_no: number,
            method: Number(method),
          })),
          user_bank_add_status: true,
          user_ewallet_add_status: true,
          user_full_name: player.firstName,
          latest_activate_record: activationRecord(player),
        },
      }),
    ),
  );

  backOffice.post(
    "/getOTP",
    forPlayer(async (c) => {
      const contact = contactIn(await jsonFields(c));
      if (!contact) return c.json({ s: "f", m: "Where should the code go?" }, 400);
      const prefix = randomUUID().slice(0, 3).toUpperCase();
      c.var.session.contactCheck = { contact, prefix };
      return c.json({
        s: "s",
        m: `The code ${messageCode} is on its way.`,
        data: { status: "1", otp_prefix: prefix },
      });
    }),
  );

  backOffice.post(
    "/verifyOTP",
    forPlayer(async (c) => {
      const sent = await jsonFields(c);
      const { contactCheck: check } = c.var.session;
      const right =
        check &&
        check.contact === contactIn(sent) &&
        check.prefix === sent.otp_prefix &&
        sent.otp === messageCode;
      if (!right) return c.json({ s: "f", m: "This code is wrong." });
      check.successCode = randomUUID();
      return c.json({ s: "s", m: "Your contact is verified.", data: { success_code: check.successCode } });
    }),
  );

  backOffice.post(
    "/submit_activation_referral",
    forPlayer(async (c, player) => {
      const { fields, files } = await formParts(c);
      const { contactCheck: check } = c.var.session;
      const contact = contactIn({ ...fields, mobileno: fields.mobile });
      const proven = check?.successCode && check.successCode === fields.otp_success_code;
      const refusal =
        (player.referrer && "You are a referrer already.") ||
        (player.application?.status === "waiting" && "Your application is already being reviewed.") ||
        ((!proven || check.contact !== contact) && "Please verify your contact again.") ||
        (!player.receivingAccounts.some(({ id }) => id === fields.bank_name) &&
          "This is none of your accounts.") ||
        (!fields.name && "Your name is missing.") ||
        (fields.terms !== "on" && "Please accept the terms.") ||
        (!(await isPng(files.user_identification)) && "The picture must be a PNG.");
      if (refusal) return c.json({ status: "failed", msg: refusal });
      c.var.session.contactCheck = undefined;
      player.application = { status: "waiting" };
      return c.json({
        status: "success",
        msg: "We have received your application and will look at it soon.",
      });
    }),
  );
};
