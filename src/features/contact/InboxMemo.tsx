/*
 * Shows messages and announcements in two tabs that are fed by one query. A single response
 * supplies both lists and the unread count, so a reload from either list updates the other one and
 * the numbers on the tabs too.
 */
import { useState } from "react";
import { LoginNeeded } from "~/controls/LoginNeeded";
import { QueryContent } from "~/controls/QueryContent";
import { Tabs } from "~/controls/Tabs";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import { AnnouncementList } from "./AnnouncementList";
import { InboxList } from "./InboxList";
import styles from "./InboxMemo.module.css";
import { useInbox } from "./memo";

type Tab = "inbox" | "announcement";

/**
 * An unknown count leaves the plain label, while a known 0 is shown, as in "inbox (0)".
 */
const labelWithCount = (name: Tab, count: number | undefined) => (
  <span className="readable">{count === undefined ? t(name) : `${t(name)} (${count})`}</span>
);

/** The player's messages and the site's announcements. */
export function InboxMemo() {
  const loggedIn = useLoginState((s) => s.loggedIn);
  // `Inbox` is a component of its own, so that its query hook only runs while a player is logged
  // in.
  return loggedIn ? <Inbox /> : <LoginNeeded page="InboxMemo" />;
}

function Inbox() {
  // Kept outside `QueryContent`, so the chosen tab doesn't depend on what that component mounts.
  const [tab, setTab] = useState<Tab>("inbox");
  const memo = useInbox();
  return (
    <>
      <h1 className="visually-hidden">{t("MenuMemo")}</h1>
      <QueryContent query={memo}>
        {({ inbox, announcements, unread }) => (
          <Tabs
            className={styles.tabs}
            label={t("MenuMemo")}
            tabs={[
              ["inbox", labelWithCount("inbox", unread)],
              [
                "announcement",
                labelWithCount("announcement", announcements.filter(({ read }) => !read).length),
              ],
            ]}
            chosen={tab}
            keepMounted
            onChoose={setTab}
            // A double tap doesn't send a second request.
            onTap={() => void memo.refetch({ cancelRefetch: false })}
          >
            {(shown) => {
              // After a failed refetch, an empty list isn't shown as "no messages", because new messages may have
              // arrived.
              if (memo.isError && (shown === "inbox" ? inbox : announcements).length === 0) return null;
              // Both lists get the same `refetch`, which they can await before they go on.
              return shown === "inbox" ? (
                <InboxList messages={inbox} reload={memo.refetch} />
              ) : (
                <AnnouncementList announcements={announcements} reload={memo.refetch} />
              );
            }}
          </Tabs>
        )}
      </QueryContent>
    </>
  );
}
