/*
 * Lays out the client around the current page and decides which parts surround it. Login state,
 * page key, site settings and connection are each read from their own store, and the parts are
 * derived from them on every render. Losing the connection adds a notice on top and leaves the
 * page mounted.
 */
import { useConnected } from "~/controls/useConnected";
import { useNavigationState } from "~/core/navigationState";
import { useLoginState } from "~/core/session";
import { useSiteState } from "~/core/siteState";
import { BottomMenu } from "./BottomMenu";
import { ConnectionNotice } from "./ConnectionNotice";
import styles from "./Dashboard.module.css";
import { Drawers } from "./Drawers";
import { Header } from "./Header";
import { LiveChatButton } from "./LiveChatButton";
import { PageHost } from "./PageHost";
import { PageWithDrawerOffset } from "./PageWithDrawerOffset";
import { Screen } from "./Screen";
import { shellScreens } from "./shellScreens";

/** The app shell: header, page and menus. */
export function Dashboard() {
  const { loggedIn, sessionNumber } = useLoginState();
  const connected = useConnected();
  const pageKey = useNavigationState((s) => s.pageKey);
  // On these two pages a logged-in player gets neither the balance nor a bottom menu or chat
  // button, which leaves fewer ways off the form.
  const onForcedForm = loggedIn && (pageKey === "ChangeUsernamePath" || pageKey === "ResetPasswordPath");
  const hasMenu = useSiteState((s) => s.common?.settings.mobileBottomBar);
  const withChat = !onForcedForm && !hasMenu;
  // `false` renders nothing. Until the site's data has loaded, `hasMenu` is undefined, so the chat
  // button is shown.
  const bottom = !onForcedForm && (hasMenu ? <BottomMenu /> : <LiveChatButton />);
  return (
    <div className={`${styles.frame} ${withChat ? styles.withChat : ""}`}>
      <PageWithDrawerOffset connected={connected} bottom={bottom}>
        <Header />
        {loggedIn && !onForcedForm && (
          <div className={styles.balance}>
            <Screen screen={shellScreens.balanceBar} quiet />
          </div>
        )}
        <PageHost key={sessionNumber} />
      </PageWithDrawerOffset>
      <Drawers />
      {loggedIn && <Screen screen={shellScreens.realtimeNotices} quiet />}
      {!connected && <ConnectionNotice />}
    </div>
  );
}
