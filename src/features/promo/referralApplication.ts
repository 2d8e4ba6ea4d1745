/*
 * Holds the requests behind the referral application, in the order the form needs them: load the
 * current state, send a code to the contact, check the code, then submit. A successful check
 * yields a token, which is kept together with its contact in `VerifiedContact` and goes out with
 * the submission.
 */
import { queryOptions } from "@tanstack/react-query";
import { requestMultipart, requestPostJson } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { fetchData } from "~/core/api/fetchData";
import { resolveOutcome, safeToRetry } from "~/core/api/outcome";
import { queryClient } from "~/core/api/queryClient";
import { readReferralApplication } from "~/core/records/referral";

export const referralApplicationQuery = queryOptions({
  queryKey: ["activate-referral"],
  queryFn: () => fetchData("activate-referral", readReferralApplication),
});

/** Refetches the player's referral application. The form keeps its values. */
export const reloadReferralApplication = () => queryClient.invalidateQueries(referralApplicationQuery);

/** E-mail address or mobile number to which a code is sent, to verify that it belongs to the player. */
export type Contact = { type: "email"; email: string } | { type: "mobile"; mobile: string; country: string };

/**
 * Only the two code requests use these names. The submission calls the number `mobile` instead of
 * `mobileno`, so it builds its own fields.
 */
const contactFields = (contact: Contact) =>
  contact.type === "email"
    ? { email: contact.email }
    : { mobileno: contact.mobile, contact_country: contact.country };

export const sendCode = (contact: Contact) =>
  resolveOutcome(
    requestPostJson("getOTP", { is_activate_referral: 1, ...contactFields(contact) }),
    safeToRetry,
  );

/**
 * The contact must be the one the code was sent to. A missing prefix is sent as null, because JSON
 * would leave out an undefined field.
 */
export const checkCode = (contact: Contact, prefix: string | undefined, code: string, name: string) =>
  resolveOutcome(
    requestPostJson("verifyOTP", {
      is_activate_referral: 1,
      otp_prefix: prefix ?? null,
      otp: code,
      name,
      ...contactFields(contact),
    }),
    safeToRetry,
  );

/** Verified contact, with the token that proves it. */
export type VerifiedContact = { contact: Contact; successCode: string };

type NewReferralApplication = { verified: VerifiedContact; account: string; name: string; picture: File };

/**
 * Takes the contact from `verified` rather than separately, so the token can't be paired with
 * another address.
 */
export const submitReferralApplication = ({ verified, account, name, picture }: NewReferralApplication) => {
  const { contact, successCode } = verified;
  return resolveOutcome(
    requestMultipart("submit_activation_referral", {
      type: contact.type,
      otp_success_code: successCode,
      ...(contact.type === "email"
        ? { email: contact.email }
        : { mobile: contact.mobile, contact_country: contact.country }),
      bank_name: account,
      method: "5",
      name,
      terms: "on",
      user_identification: picture,
    }),
    {
      // Both levels have to agree: an HTTP success whose body says "failed" isn't accepted. In the
      // body, either the word "success" or the number 200 counts.
      accepts: ({ all }, status) =>
        isSuccessStatus(status) && (all.status === "success" || all.status === 200),
      unknownMessage: "applicationOutcomeUnknown",
    },
  );
};
