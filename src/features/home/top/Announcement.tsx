import { type PointerEvent, useRef } from "react";
import { MdCampaign } from "react-icons/md";
import { useAutoplay } from "~/controls/useAutoplay";
import { useSiteState } from "~/core/siteState";
import styles from "./Announcement.module.css";

const pixelsPerSecond = 50;

/**
 * Scrolls the text in an endless loop. The text is rendered twice, so that the restart of the animation is invisible.
 */
function Marquee({ text }: { text: string }) {
  const track = useRef<HTMLDivElement>(null);

  useAutoplay(track, true, () => {
    const element = track.current;
    if (!element) return () => {};
    // Sets the duration only once. A new duration would move the text while the player holds it to read.
    element.style.animationDuration ||= `${element.offsetWidth / 2 / pixelsPerSecond}s`;
    element.style.animationPlayState = "running";
    return () => {
      element.style.animationPlayState = "paused";
    };
  });

  /** The player can drag the text back to read it again. */
  const dragText = ({ buttons, movementX, currentTarget }: PointerEvent) => {
    const [run] = currentTarget.getAnimations();
    if (!buttons || !run) return;
    const moved = Number(run.currentTime) - (1000 * movementX) / pixelsPerSecond;
    run.currentTime = Math.max(0, moved);
  };
  return (
    <div ref={track} className={styles.track} onPointerMove={dragText}>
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
      <span className={`outlined-text ${styles.icon}`}>
        <MdCampaign aria-hidden="true" />
      </span>
      <div className={styles.window}>
        <Marquee key={text} text={text} />
      </div>
    </div>
  );
}
