import { useEffect, useSyncExternalStore } from "react";
import type { IconType } from "react-icons";
import { MdBlock, MdCheckCircle, MdInfo } from "react-icons/md";
import { requestPostQuery } from "~/core/api/client";
import { readResponse } from "~/core/api/fetchData";
import { object } from "~/core/records/read";
import { settings } from "~/core/settings";
import { useSiteState } from "~/core/siteState";
import { type TextKey, t } from "~/core/texts/texts";
import { refreshMoney } from "~/money/refreshMoney";
import { subscribeToChannels } from "~/platform/realtime";
import { refreshInbox } from "./memo";
import { addNotice, noticeDuration, readNotice, showNextNotice, useNotices } from "./notices";
import styles from "./RealtimeNotices.module.css";

const noticeStyles: Record<number, { title: TextKey; icon: IconType; className?: string } | undefined> = {
  1: { title: "Success", icon: MdCheckCircle, className: styles.success },
  2: { title: "Rejected", icon: MdBlock, className: styles.rejected },
  4: { title: "Information", icon: MdInfo, className: styles.information },
};

const authoriseChannel = async (socket_id: string, channel_name: string) =>
  readResponse(await requestPostQuery("pusher/auth", { json: { socket_id, channel_name } }), object);

/** A notice may report a payment or a message, so balances and inbox are refetched. */
const refreshMoneyAndInbox = () => {
  void refreshMoney();
  refreshInbox();
};

/** Subscribes to the player's own channel and to the channel for all players. */
const useNoticeChannels = () => {
  const player = useSiteState((s) => s.common?.playerObjectId);
  const site = useSiteState((s) => s.common?.agentObjectId);
  const key = useSiteState((s) => s.common?.settings.pusherKey);
  const cluster = useSiteState((s) => s.common?.settings.pusherCluster);

  useEffect(() => {
    const server = settings.realtimeUrl;
    if (!player || !key || !(server || cluster)) return;
    const playerChannel = `private-notification-${player}`;
    return subscribeToChannels({
      server,
      cluster,
      key,
      channels: site ? [`notificationAll-${site}`, playerChannel] : [playerChannel],
      authorise: authoriseChannel,
      onEvent: (data, channel) => {
        const notice = readNotice(data);
        if (!notice) return;
        addNotice(notice);
        // A notice to all players doesn't trigger requests, because all clients would send them at the same time.
        if (channel === playerChannel) refreshMoneyAndInbox();
      },
      onReconnect: refreshMoneyAndInbox,
    });
  }, [player, site, key, cluster]);
};

const onVisibilityChange = (listener: () => void) => {
  document.addEventListener("visibilitychange", listener);
  return () => document.removeEventListener("visibilitychange", listener);
};

/** Uses a popover, because a game in fullscreen mode covers all normal elements. */
const showOnTop = (element: HTMLElement | null) => element?.showPopover?.();

/** Shows the site's notices one after the other. Notices wait while the client is hidden. */
export function RealtimeNotices() {
  useNoticeChannels();
  const notice = useNotices((s) => s.queue[0]);
  const visible = useSyncExternalStore(onVisibilityChange, () => !document.hidden);

  useEffect(() => {
    if (!notice || !visible) return;
    const timer = setTimeout(showNextNotice, noticeDuration);
    return () => clearTimeout(timer);
  }, [notice, visible]);

  const noticeStyle = noticeStyles[notice?.status ?? 0];
  const Icon = noticeStyle?.icon;
  // The live region is always mounted, because screen readers only announce changes inside an existing live region.
  return (
    <div role="status" aria-live="polite">
      {notice && (
        <div
          key={notice.number}
          ref={showOnTop}
          popover="manual"
          className={`readable ${styles.notice} ${noticeStyle?.className ?? ""}`}
        >
          {Icon && <Icon className={styles.icon} aria-hidden="true" />}
          <p className={styles.texts}>
            {noticeStyle && <b className={styles.title}>{t(noticeStyle.title)}</b>}
            <span>{notice.message}</span>
          </p>
        </div>
      )}
    </div>
  );
}
