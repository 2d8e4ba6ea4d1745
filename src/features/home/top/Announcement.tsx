import { type PointerEvent, useRef } from "react";
import { MdCampaign } from "react-icons/md";
import { useAutoplay } from "~/controls/useAutoplay";
import { useSiteState } from "~/core/siteState";
import styles from "./Announcement.module.css";

const pixelsPerSecond = 50;

/** The text twice, one after the other: when the first has gone by, the second stands in its place. */
function Marquee({ text }: { text: string }) {
  const track = useRef<HTMLDivElement>(null);

  useAutoplay(track, true, () => {
    const element = track.current;
    if (!element) return () => {};
    // Set once: another pace would move the text on while somebody holds it to read.
    element.style.animationDuration ||= `${element.offsetWidth / 2 / pixelsPerSecond}s`;
    element.style.animationPlayState = "running";
    return () => {
      element.style.animationPlayState = "paused";
    };
  });

  /** Whoever has missed something pushes the text back. */
  const push = ({ buttons, movementX, currentTarget }: PointerEvent) => {
    const [run] = currentTarget.getAnimations();
    if (!buttons || !run) return;
    const moved = Number(run.currentTime) - (1000 * movementX) / pixelsPerSecond;
    run.currentTime = Math.max(0, moved);
  };
  return (
    <div ref={track} className={styles.track} onPointerMove={push}>
      <p>{text}</p>
      <p aria-hidden="true">{text}</p>
    </div>
  );
}

export function Announcement() {
  const text = useSiteState((s) => s.common?.announcement);
  if (!text) return null;
  return (
    <div className={styles.bar}>
      <span className={`edged ${styles.icon}`}>
        <MdCampaign aria-hidden="true" />
      </span>
      <div className={styles.window}>
        <Marquee key={text} text={text} />
      </div>
    </div>
  );
}
