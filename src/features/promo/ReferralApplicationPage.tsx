/*
 * Picks what the player sees below the title from two queries, the referral application and the
 * profile. Approval in either one gives a closing text, a waiting application gives a notice, and
 * any other state leads to the form. The picture underneath doesn't depend on these states.
 */
import { useQuery } from "@tanstack/react-query";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { NetworkPicture } from "~/controls/NetworkPicture";
import { QueryContent } from "~/controls/QueryContent";
import { useProfile } from "~/core/profile";
import { staticFile } from "~/core/staticFiles";
import { t } from "~/core/texts/texts";
import { ReferralApplicationForm } from "./ReferralApplicationForm";
import styles from "./ReferralApplicationPage.module.css";
import { referralApplicationQuery } from "./referralApplication";

/** Application for the referral programme, or its state if the player has already applied. */
export function ReferralApplicationPage() {
  const application = useQuery(referralApplicationQuery);
  const profile = useProfile({ refetch: true });
  return (
    <div className={styles.page}>
      <h1 className={`readable ${styles.title}`}>{t("Activation Referral Form")}</h1>
      <QueryContent query={application}>
        {(found) => {
          // Comes before the check for a pending profile, so an approved application is shown at
          // once. A referrer in the profile is enough too, whatever state the application reports.
          if (found.state === "approved" || profile.data?.referrer)
            return <p className={styles.approved}>{t("referralApproved", { page: t("My Account") })}</p>;
          if (found.state === "waiting") return <p className={styles.notice}>{t("referralInprogress")}</p>;
          // Waits for the profile, because the form is prefilled with its data.
          if (profile.isPending) return <LoadingBox />;
          // The profile may be undefined here, for instance after a failed load.
          return <ReferralApplicationForm application={found} profile={profile.data} />;
        }}
      </QueryContent>
      <NetworkPicture
        className={styles.programme}
        url={staticFile("/assets/imgs/asf/", "ASF_mobile.webp")}
        alt=""
        fallback={<span />}
      />
    </div>
  );
}
