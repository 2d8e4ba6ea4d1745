/*
 * Accepts the complaint form from guests and players. It checks the captcha first, then the
 * required fields, and stops at the first failure. Players also get a message and a notification.
 */
import { respondWithResult } from "./accountChanges.ts";
import type { BackOffice } from "./backOffice.ts";
import { consumeCaptcha } from "./captcha.ts";
import { sendMessage } from "./inbox.ts";
import { readJson } from "./requestBody.ts";
import type { Site } from "./site.ts";

const requiredFields = ["complaint_name", "complaint_email", "complaint_subject", "complaint_message"];

export const addComplaintEndpoints = (backOffice: BackOffice, site: Site) => {
  backOffice.post("/submit-complainform", async (c) => {
    const fields = await readJson(c);
    const { session } = c.var;
    if (!consumeCaptcha(session, "form", fields.captcha))
      return respondWithResult(c, "The captcha is wrong.", "");
    // Missing fields and `null` become empty strings, and blanks don't count as content.
    if (requiredFields.some((name) => !String(fields[name] ?? "").trim()))
      return respondWithResult(c, "Please fill in all fields.", "");
    const { player } = session;
    // Guests have no account to write to, so they get only the response.
    if (player) {
      sendMessage(
        player,
        `Re: ${fields.complaint_subject}`,
        "Thank you for your complaint. We look into it today.",
      );
      site.notifications.notify(player, 4, "Your complaint has been answered: see your messages.");
    }
    return respondWithResult(c, undefined, "Thank you. We will answer soon.");
  });
};
