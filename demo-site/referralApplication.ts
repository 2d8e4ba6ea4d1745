/*
 * Takes a player from an unverified contact to a decided referral application. The session's
 * `contactCheck` links the requests: `getOTP` creates it, `verifyOTP` adds a success code to it,
 * and `submit_activation_referral` demands that code and then removes the check. From there on,
 * the state is kept in the account, as a pending application that `decideApplications` approves or
 * rejects. `createActivationRecord` translates it into the numbers that clients see.
 */
import { randomUUID } from "node:crypto";
import type { Account } from "./accounts.ts";
import { normalizeMobile } from "./accounts.ts";
import type { BackOffice } from "./backOffice.ts";
import { countryList } from "./countries.ts";
import { readForm, readJson } from "./requestBody.ts";
import { requirePlayer } from "./sessions.ts";
import type { Site } from "./site.ts";

/** A player's application to become a referrer. */
export type Application = { status: "pending" | "approved" | "rejected"; reason?: string };

/** E-mail address or phone number that the player is verifying. */
export type ContactCheck = { contact: string; prefix: string; successCode?: string };

/** Code in all e-mails and text messages. */
const verificationCode = "123456";

const statusCodes = { pending: 1, approved: 6, rejected: 7 };

/** Returns the latest application in the format of the back office, or `null` if the player has never applied. */
export const createActivationRecord = ({ application }: Account) =>
  application ? { status: statusCodes[application.status], reject_reason: application.reason ?? null } : null;

/** Simulates the site's staff, who approve or reject all pending applications. */
export const decideApplications = (site: Site, approved: boolean) => {
  // Only pending applications are touched, so a second call without new applications changes
  // nothing and notifies nobody.
  for (const player of site.accounts.filter(({ application }) => application?.status === "pending")) {
    player.isReferrer = approved;
    // The whole object is replaced, so no earlier reason can linger. A rejected player isn't
    // pending any more and may apply again.
    player.application = approved
      ? { status: "approved" }
      : { status: "rejected", reason: "The picture can't be read." };
    const message = approved ? "You can now invite your friends." : "Your referral application was rejected.";
    site.notifications.notify(player, approved ? 1 : 2, message);
  }
};

/** Returns the e-mail address or phone number, whichever was sent. */
const readContact = ({ email, mobileno, contact_country }: Record<string, unknown>) =>
  email
    ? String(email).toLowerCase()
    : mobileno
      ? `${contact_country}-${normalizeMobile(String(mobileno))}`
      : "";

/**
 * Reads just the first eight bytes, one character per byte, and compares them with the PNG
 * signature. A missing file and a file of fewer bytes both give `false`; the rest of the picture
 * isn't looked at.
 */
const isPng = async (file: File | undefined) =>
  !!file && Buffer.from(await file.slice(0, 8).arrayBuffer()).toString("latin1") === "\x89PNG\r\n\x1a\n";

export const addReferralApplicationEndpoints = (backOffice: BackOffice) => {
  backOffice.get(
    "/activate-referral",
    requirePlayer((c, player) =>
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
          latest_activate_record: createActivationRecord(player),
        },
      }),
    ),
  );

  backOffice.post(
    "/getOTP",
    requirePlayer(async (c) => {
      const contact = readContact(await readJson(c));
      if (!contact) return c.json({ s: "f", m: "Where should the code go?" }, 400);
      const prefix = randomUUID().slice(0, 3).toUpperCase();
      // Replaces any earlier check together with its success code, so only the contact that asked
      // last can be verified.
      c.var.session.contactCheck = { contact, prefix };
      return c.json({
        s: "s",
        m: `The code ${verificationCode} is on its way.`,
        data: { status: "1", otp_prefix: prefix },
      });
    }),
  );

  backOffice.post(
    "/verifyOTP",
    requirePlayer(async (c) => {
      const fields = await readJson(c);
      const { contactCheck: check } = c.var.session;
      const isCorrect =
        check &&
        check.contact === readContact(fields) &&
        check.prefix === fields.otp_prefix &&
        fields.otp === verificationCode;
      if (!isCorrect) return c.json({ s: "f", m: "This code is wrong." });
      // `check` is the object in the session, so this also stores the code there. Verifying again
      // replaces it, and the previous success code stops working.
      check.successCode = randomUUID();
      return c.json({ s: "s", m: "Your contact is verified.", data: { success_code: check.successCode } });
    }),
  );

  backOffice.post(
    "/submit_activation_referral",
    requirePlayer(async (c, player) => {
      const { fields, files } = await readForm(c);
      const { contactCheck: check } = c.var.session;
      // This form calls the phone number `mobile`, while `readContact` expects `mobileno` as in
      // the two JSON requests.
      const contact = readContact({ ...fields, mobileno: fields.mobile });
      // The first condition matters: without it, a session without a success code would match a
      // form without one, as both are `undefined`.
      const isVerified = check?.successCode && check.successCode === fields.otp_success_code;
      // The first failing check supplies the message; `false` means that all have passed.
      // `check.contact` can be read because `isVerified` implies that there is a check. The
      // picture comes last, so its bytes are read only if everything else is in order.
      const error =
        (player.isReferrer && "You are a referrer already.") ||
        (player.application?.status === "pending" && "Your application is already being reviewed.") ||
        ((!isVerified || check.contact !== contact) && "Please verify your contact again.") ||
        (!player.receivingAccounts.some(({ id }) => id === fields.bank_name) &&
          "This is none of your accounts.") ||
        (!fields.name && "Your name is missing.") ||
        (fields.terms !== "on" && "Please accept the terms.") ||
        (!(await isPng(files.user_identification)) && "The picture must be a PNG.");
      if (error) return c.json({ status: "failed", msg: error });
      // Happens only after success, so that a player can correct a refused form without a new
      // code. Another application, after a rejection, needs a new verification.
      c.var.session.contactCheck = undefined;
      player.application = { status: "pending" };
      return c.json({
        status: "success",
        msg: "We have received your application and will look at it soon.",
      });
    }),
  );
};
