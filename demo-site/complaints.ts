import { shortReply } from "./accountChanges.ts";
import type { BackOffice } from "./backOffice.ts";
import { useCaptcha } from "./captcha.ts";
import { writeTo } from "./inbox.ts";
import { jsonFields } from "./requestBody.ts";
import type { Site } from "./site.ts";

const needed = ["complaint_name", "complaint_email", "complaint_subject", "complaint_message"];

export const addComplaints = (backOffice: BackOffice, site: Site) => {
  backOffice.post("/submit-complainform", async (c) => {
    const sent = await jsonFields(c);
    const { session } = c.var;
    if (!useCaptcha(session, "form", sent.captcha)) return shortReply(c, "The captcha is wrong.", "");
    if (needed.some((name) => !String(sent[name] ?? "").trim()))
      return shortReply(c, "Please fill in all fields.", "");
    const { player } = session;
    if (player) {
      writeTo(
        player,
        `Re: ${sent.complaint_subject}`,
        "Thank you for your complaint. We look into it today.",
      );
      site.notices.notify(player, 4, "Your complaint has been answered: see your messages.");
    }
    return shortReply(c, undefined, "Thank you. We will answer soon.");
  });
};
