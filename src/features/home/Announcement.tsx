import { useRef } from "react";
import { MdCampaign } from "react-icons/md";
import { useSiteState } from "~/core/siteState";
import styles from "./Announcement.module.css";
import { useSelfMotion } from "./useSelfMotion";

const pixelsPerSecond = 50;

/** The site's announcement runs through its bar without end; it can be pushed along, and read at rest. */
export function Announcement() {
  const text = useSiteState((s) => s.common?.announcement);
  const track = useRef<HTMLDivElement>(null);
  const place = useRef(0);

  // Whole pixels only are kept by some screens: what is left over counts too.
  useSelfMotion(track, "frame", (passed) => {
    const [first, second] = track.current?.children ?? [];
    if (!track.current || !(first instanceof HTMLElement) || !(second instanceof HTMLElement)) return;
    const round = second.offsetLeft - first.offsetLeft;
    const now = track.current.scrollLeft;
    if (Math.abs(now - place.current) > 1) place.current = now;
    place.current += (passed * pixelsPerSecond) / 1000;
    if (place.current >= round) place.current -= round;
    track.current.scrollLeft = place.current;
  });

  if (!text) return null;
  return (
    <div className={styles.bar}>
      <MdCampaign className={styles.icon} aria-hidden="true" />
      <div ref={track} className={styles.track}>
        <p>{text}</p>
        <p aria-hidden="true">{text}</p>
      </div>
    </div>
  );
}
