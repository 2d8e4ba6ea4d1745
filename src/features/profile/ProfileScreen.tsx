import { useState } from "react";
import { QueryContent } from "~/controls/QueryContent";
import { Tabs, tabName } from "~/controls/Tabs";
import { useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { AccountRows } from "./AccountRows";
import { BalanceCards } from "./BalanceCards";
import { ChangePasswordForm } from "./ChangePasswordForm";
import styles from "./ProfileScreen.module.css";
import { Shortcuts } from "./Shortcuts";

const tabs = ["Profile", "ChangePassword"] as const;

/** The player's account: what he has, who he is, and how he keeps it safe. */
export function ProfileScreen() {
  const profile = useProfile({ anew: true });
  const [chosen, setChosen] = useState<(typeof tabs)[number]>("Profile");
  return (
    <div className={styles.screen}>
      <Shortcuts profile={profile.data} />
      <BalanceCards />
      <section>
        <Tabs
          tabs={tabs.map((tab) => [tab, tabName(tab)])}
          chosen={chosen}
          onChoose={setChosen}
          label={t("My Account")}
          className={styles.tabs}
          panelClassName={`readable ${styles.panel}`}
          keepMounted
        >
          {(tab) =>
            tab === "Profile" ? (
              <QueryContent query={profile}>{(known) => <AccountRows profile={known} />}</QueryContent>
            ) : (
              <ChangePasswordForm />
            )
          }
        </Tabs>
      </section>
    </div>
  );
}
