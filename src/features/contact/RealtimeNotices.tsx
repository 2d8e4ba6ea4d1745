import { useEffect, useSyncExternalStore } from "react";
import type { IconType } from "react-icons";
import { MdBlock, MdCheckCircle, MdInfo } from "react-icons/md";
import { requestPostQuery } from "~/core/api/client";
import { readReply } from "~/core/api/fetchData";
import { object } from "~/core/records/read";
import { settings } from "~/core/settings";
import { useSiteState } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { refreshMoney } from "~/money/refreshMoney";
import { listenTo } from "~/platform/realtime";
import { refreshInbox } from "./memo";
import { addNotice, noticeTime, readNotice, showNextNotice, useNotices } from "./notices";
import styles from "./RealtimeNotices.module.css";

const looks: Record<number, { title: TextKey; icon: IconType; className?: string } | undefined> = {
  1: { title: "Success", icon: MdCheckCircle, className: styles.success },
  2: { title: "Rejected", icon: MdBlock, className: styles.rejected },
  4: { title: "Information", icon: MdInfo, className: styles.information },
};

const permitFor = async (socket_id: string, channel_name: string) =>
  readReply(await requestPostQuery("pusher/auth", { json: { socket_id, channel_name } }), object);

/** What a notice tells of can be seen at once: money has come, a message waits. */
const refreshMoneyAndInbox = () => {
  void refreshMoney();
  refreshInbox();
};

/** Hears the player's own channel and that of all players. */
const useNoticeChannels = () => {
  const player = useSiteState((s) => s.common?.playerObjectId);
  const site = useSiteState((s) => s.common?.agentObjectId);
  const key = useSiteState((s) => s.common?.settings.pusherKey);
  const cluster = useSiteState((s) => s.common?.settings.pusherCluster);

  useEffect(() => {
    const server = settings.realtimeUrl;
    if (!player || !key || !(server || cluster)) return;
    const own = `private-notification-${player}`;
    return listenTo({
      server,
      cluster,
      key,
      channels: site ? [`notificationAll-${site}`, own] : [own],
      authorise: permitFor,
      onEvent: (data, channel) => {
        const notice = readNotice(data);
        if (!notice) return;
        addNotice(notice);
        // A notice to all players would set them all asking at once.
        if (channel === own) refreshMoneyAndInbox();
      },
      onReconnect: refreshMoneyAndInbox,
    });
  }, [player, site, key, cluster]);
};

const onVisibilityChange = (listener: () => void) => {
  document.addEventListener("visibilitychange", listener);
  return () => document.removeEventListener("visibilitychange", listener);
};

/** Nothing but a popover shows over a game that fills the screen. */
const showOnTop = (element: HTMLElement | null) => element?.showPopover?.();

/** Notices of the site, one after the other. While the client is covered they wait. */
export function RealtimeNotices() {
  useNoticeChannels();
  const notice = useNotices((s) => s.waiting[0]);
  const visible = useSyncExternalStore(onVisibilityChange, () => !document.hidden);

  useEffect(() => {
    if (!notice || !visible) return;
    const timer = setTimeout(showNextNotice, noticeTime);
    return () => clearTimeout(timer);
  }, [notice, visible]);

  const look = looks[notice?.status ?? 0];
  const Icon = look?.icon;
  // The region stands there before its text, or it would not be read out.
  return (
    <div role="status" aria-live="polite">
      {notice && (
        <div
          key={notice.number}
          ref={showOnTop}
          popover="manual"
          className={`readable ${styles.notice} ${look?.className ?? ""}`}
        >
          {Icon && <Icon className={styles.icon} aria-hidden="true" />}
          <p className={styles.texts}>
            {look && <b className={styles.title}>{t(look.title)}</b>}
            <span>{notice.message}</span>
          </p>
        </div>
      )}
    </div>
  );
}
