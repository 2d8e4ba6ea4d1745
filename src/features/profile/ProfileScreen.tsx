/*
 * Stacks shortcuts, balances and two tabs on one screen. The profile query is shared: the
 * shortcuts get its data, which may still be undefined, while the first tab waits for it inside
 * `QueryContent`. The password tab doesn't wait for this query.
 */
import { useState } from "react";
import { QueryContent } from "~/controls/QueryContent";
import { Tabs, tabLabel } from "~/controls/Tabs";
import { useProfile } from "~/core/profile";
import { t } from "~/core/texts/texts";
import { AccountRows } from "./AccountRows";
import { BalanceCards } from "./BalanceCards";
import { ChangePasswordForm } from "./ChangePasswordForm";
import styles from "./ProfileScreen.module.css";
import { Shortcuts } from "./Shortcuts";

/**
 * `as const` keeps the literal names, from which the type of the chosen tab is derived.
 */
const tabs = ["Profile", "ChangePassword"] as const;

/** The player's account, with balances, personal data and password. */
export function ProfileScreen() {
  const profile = useProfile({ refetch: true });
  const [chosen, setChosen] = useState<(typeof tabs)[number]>("Profile");
  // `keepMounted` is set so that switching tabs doesn't discard what has been typed into the
  // password form.
  return (
    <div className={styles.screen}>
      <Shortcuts profile={profile.data} />
      <BalanceCards />
      <section>
        <Tabs
          tabs={tabs.map((tab) => [tab, tabLabel(tab)])}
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
