import { useState } from "react";
import { Loaded } from "~/controls/Loaded";
import { Tabs } from "~/controls/Tabs";
import { openAccountPanel } from "~/core/goToPageKey";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { t } from "~/core/texts/texts";
import { AnnouncementList } from "./AnnouncementList";
import { InboxList } from "./InboxList";
import styles from "./InboxMemo.module.css";
import { useInbox } from "./memo";

type Tab = "inbox" | "announcement";

const counted = (name: Tab, count: number | undefined) => (
  <span className="readable">{count === undefined ? t(name) : `${t(name)} (${count})`}</span>
);

/** What the site has written to a player, and what it tells all of them. */
export function InboxMemo() {
  const loggedIn = useLoginState((s) => s.loggedIn);
  return loggedIn ? <Inbox /> : <LoginNeeded />;
}

function Inbox() {
  const [tab, setTab] = useState<Tab>("inbox");
  const memo = useInbox();
  return (
    <Loaded query={memo}>
      {({ inbox, announcements, unread }) => (
        <Tabs
          className={styles.tabs}
          label={t("MenuMemo")}
          tabs={[
            ["inbox", counted("inbox", unread)],
            ["announcement", counted("announcement", announcements.filter(({ read }) => !read).length)],
          ]}
          chosen={tab}
          kept
          onChoose={setTab}
          // Who taps twice doesn't ask twice.
          onTap={() => void memo.refetch({ cancelRefetch: false })}
        >
          {(shown) =>
            shown === "inbox" ? (
              <InboxList messages={inbox} reload={memo.refetch} />
            ) : (
              <AnnouncementList announcements={announcements} reload={memo.refetch} />
            )
          }
        </Tabs>
      )}
    </Loaded>
  );
}

/** For visitors whom a banner has led here. */
function LoginNeeded() {
  const logIn = () => {
    useNavigationState.setState({ headingFor: "InboxMemo" });
    openAccountPanel();
  };
  return (
    <div className={styles.loginNeeded}>
      <p>{t("Please login to continue")}</p>
      <button type="button" onClick={logIn}>
        {t("login")}
      </button>
    </div>
  );
}
